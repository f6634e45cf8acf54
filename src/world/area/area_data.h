// What the archives say of an area. Areas come in groups of a hundred, which share their land.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace morva {

/// The light and the air of a place. Distances are in units of the field.
struct AreaAir {
  Color back{0, 0, 0, 1}, fog{0, 0, 0, 0};
  int32 fogNear = 20, fogFar = 80;
  int32 viewNear = 1, viewFar = 80;
  bool hasFog = true;
};

struct AreaData {
  int32 m_areaNum = -1;
  int32 m_areaMode = -1;
  AreaAir air;
  std::array<int32, 3> music = kSilence;  // numbers of tunes; -1 is none

  static constexpr std::array<int32, 3> kSilence{-1, -1, -1};
  static constexpr int32 SAFE_AREA = 265;  // where a warp leads that can't lead elsewhere
  static constexpr Vector2 kEntry{50, 140};
  static constexpr float kEntryYaw = 180;

  static constexpr bool isGuildHomeAreaRange(int32 area) {
    return area >= 710000 && area <= 711000;
  }
  static constexpr int32 group(int32 area) { return area / 100 * 100; }

  /// The archive with the area's land. Guild homes have one each.
  static std::string getFieldZipName(int32 area) {
    return "/" + getFieldZipName_ignore_slash(area);
  }
  static std::string getFieldZipName_ignore_slash(int32 area);

  /// From the field's archive, or else from a table. Any thread may ask.
  static AreaAir readAir(int32 area);
  /// As its group's line says.
  static std::array<int32, 3> readMusic(int32 area);

  /// The archives that an area needs.
  static std::vector<std::string> getResourceFileNames(int32 area);
};

/// What the archive lists for each group of areas.
struct MusicOfGroup {
  int32 group;
  std::string list;
  /// One that can't be read is none, and is logged.
  std::array<int32, 3> tunes() const;
};
std::vector<MusicOfGroup> readMusicIndex();

}  // namespace morva
