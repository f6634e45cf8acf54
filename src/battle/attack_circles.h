// Where a monster's attack on the ground strikes, and when. Client and server lay its circles out
// by the same table and the same random number.
#pragma once
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

/// A row of the table. Times are milliseconds.
struct ExtendRangeAttackData {
  int32 pattern = 0;
  int32 area = 0, monster = 0;
  uint8 attack = 0;  // its number among the monster's
  int32 size = 0;    // the circles' radius
  float waitTime = 0, functionTime = 0;
  int32 effect = 0;             // the model that strikes
  std::vector<int32> extended;  // what the pattern wants to know
};
/// A line of the table; none for one that is too short. Throws std::invalid_argument.
std::optional<ExtendRangeAttackData> readAttackLine(std::string_view line);

struct AttackCircle {
  Vector3 at;
  float startSize = 0, size = 0;  // it grows while it strikes
  float wait = 0;                 // milliseconds from the attack's begin
  std::optional<float> time;      // that it strikes; none is as long as its model moves
  float push = 0;                 // how far it throws whom it hits
};
/// Whether the pattern looks at the target.
bool isAimed(const ExtendRangeAttackData& attack);
/// `heading` is the way to the target, in radians; for what isn't aimed it doesn't count. None when
/// the row doesn't fit its pattern.
std::optional<std::vector<AttackCircle>> layOut(const ExtendRangeAttackData& attack,
                                                Vector3 monster, int32 random, float heading);
/// Where the monster looks meanwhile, in degrees; none where it doesn't turn.
std::optional<float> yawDuring(const ExtendRangeAttackData& attack, int32 random, float heading);

}  // namespace morva
