// Points that the small map shows: where a mission leads, and what scripts mark.
#pragma once
#include <array>
#include <functional>
#include <optional>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/base/callback_list.h"

namespace morva {

struct MarkerPosition {
  enum Color : uint8 { kMARKER_BLUE, kMARKER_RED, kMARKER_GREEN };
  int32 m_area = 0;
  int32 m_x = 0, m_y = 0;  // cells; y is the field's z
  uint8 m_color = kMARKER_BLUE;
  friend bool operator==(const MarkerPosition&, const MarkerPosition&) = default;
};
using MarkerList = std::vector<MarkerPosition>;

/// How far a mission has come.
using MissionFlags = std::array<uint8, 10>;

/// All marks of one mission. Each set is shown at one point of it.
struct MissionMarker {
  struct Set {
    MissionFlags flags{};
    MarkerList marks;
  };
  std::vector<Set> sets;

  /// From the table of all missions. None for a mission beyond it; what is cut short has as many
  /// marks as can be read. Throws a DataError when not even the mission's place is known.
  static std::optional<MissionMarker> read(ByteView table, int32 mission);
  /// After the last mission the last set's first mark is left.
  MarkerList marksOf(int32 area, const MissionFlags& flags, bool isCleared) const;
};

class AreaMarkers {
 public:
  /// The main mission that the player is at.
  struct Mission {
    int32 number = 0;  // with kCleared once there is no further one
    MissionFlags flags{};
  };
  static constexpr int32 kCleared = 0x8000;
  std::function<Mission()> mission = [] { return Mission{}; };

  /// Another mission has begun.
  void MissionMarkerLoad(int32 map);
  /// Another map shows, or the mission went on.
  void MissionMarkerGet(int32 map);

  /// All that scripts mark now, in any area.
  void setScriptMarkers(MarkerList markers);
  /// What the small map shows of an area: scripts' marks first.
  MarkerList getScriptMarker(int32 area) const;
  CallbackList<> OnChangeScriptMarker;

 private:
  std::optional<MissionMarker> _loaded;
  MarkerList _ofMission, _ofScripts;
};

}  // namespace morva
