// The character's faith.
#pragma once
#include <array>
#include <map>
#include <optional>
#include <vector>

#include "foundation/lookup.h"
#include "net/packets/faith.h"

namespace morva {

struct Faith {
  std::optional<FaithStatusInfoPacket> status;
  std::vector<FaithLevelInfoPacket> gains;  // that the player has yet to be told of
  struct Progress {
    int16 level = 0;
    int32 exp = 0;  // since that level
  };
  std::map<int8, Progress> progress;  // in each faith

  bool isOpen() const { return status && status->openFaith == 1; }
  int8 nowFaithId() const { return status ? status->faithId : int8(0); }  // 0 is none
  Progress now() const { return get(progress, nowFaithId()); }
  int16 levelOf(int8 faith) const { return get(progress, faith).level; }
  /// 0 without any.
  int16 highestLevel() const;
  /// What of it counts for the character's strength.
  int16 countedLevel() const;
  int32 totalLevel() const;
  /// For the status menu to spend.
  int32 statusPoints() const { return 2 * countedLevel(); }
  /// What leads from that level to the next.
  static int32 nextExp(int16 level);

  static constexpr int8 kLast = 12;
  std::vector<int8> unlocked() const;
  /// The next one, or with -1 the one before, that is unlocked and not the character's own. The
  /// same where there is no other.
  int8 neighbour(int8 faith, int8 way) const;

  /// By their places; 0 is none.
  using Skills = std::array<int16, 5>;
  Skills skills() const;
  void setSkills(const Skills& skills);

  void atLogin() { *this = {}; }
};

}  // namespace morva
