/*
 * Turns a row of the attack table into circles on the ground. readAttackLine() splits it into
 * eight common columns and the rest, whose meaning hangs on the pattern. patternOf() checks how
 * many those are before isAimed(), yawDuring() and layOut() index into them. Chance comes only
 * from the number passed in, so equal arguments give equal circles.
 */
#include "battle/attack_circles.h"

#include "engine/base/numbers.h"
#include "foundation/parse.h"
#include "foundation/text.h"

namespace morva {
namespace {

// The table counts time in tenths of a second: 15 is 1500.
constexpr float kTenth = 100;  // milliseconds

/// What each pattern needs: so many values, of which one says whether it is aimed.
struct Pattern {
  size_t values;
  int aim;  // -1 is never
};
constexpr Pattern kPatterns[] = {{2, -1}, {4, 3}, {7, 6}, {8, 7}};

const Pattern* patternOf(const ExtendRangeAttackData& attack) {
  if (attack.pattern < 1 || attack.pattern > int32(std::size(kPatterns))) return nullptr;
  const auto& pattern = kPatterns[attack.pattern - 1];
  return pattern.values == attack.extended.size() ? &pattern : nullptr;
}

Vector3 away(Vector3 from, float heading, float distance) {
  // Heading 0 runs along z, a quarter turn along x.
  return from + Vector3{std::sin(heading), 0, std::cos(heading)} * distance;
}

/// Of the fourth pattern, in degrees.
float sway(const std::vector<int32>& values, int32 random) {
  // With values[5] = 30 and values[6] = 10 the range is 20, and a random number from 0 on gives 20
  // to 39. Without a spread, the 1 avoids a division by zero and the angle is values[5] itself.
  const int64 range = values[6] == 0 ? 1 : 2 * int64(values[6]);
  return float(random % range + values[5] - values[6]);
}

}  // namespace

std::optional<ExtendRangeAttackData> readAttackLine(std::string_view line) {
  constexpr size_t BASE_DATA_NUM = 8;
  std::vector<int32> values;
  const auto words = splitAt(line, ",");
  if (words.size() < BASE_DATA_NUM) return {};
  for (const auto& word : words) values.push_back(valueOf(word));
  return ExtendRangeAttackData{.pattern = values[0],
                               .area = values[1],
                               .monster = values[2],
                               .attack = uint8(values[3]),
                               .size = values[4],
                               .waitTime = float(values[5]) * kTenth,
                               .functionTime = float(values[6]) * kTenth,
                               .effect = values[7],
                               .extended = {values.begin() + BASE_DATA_NUM, values.end()}};
}

bool isAimed(const ExtendRangeAttackData& attack) {
  const auto* pattern = patternOf(attack);
  return pattern && pattern->aim >= 0 && attack.extended[size_t(pattern->aim)] == 1;
}

std::optional<float> yawDuring(const ExtendRangeAttackData& attack, int32 random, float heading) {
  if (attack.pattern != 4 || !patternOf(attack)) return {};
  // layOut() gets the same angle from the same number, so the monster looks down its line of
  // circles.
  return isAimed(attack) ? degrees(heading) : sway(attack.extended, random);
}

std::optional<std::vector<AttackCircle>> layOut(const ExtendRangeAttackData& attack,
                                                Vector3 monster, int32 random, float heading) {
  constexpr int32 kMost = 100;
  if (!patternOf(attack)) return {};
  const auto& values = attack.extended;
  const auto size = float(attack.size);
  if (attack.pattern == 1)
    return std::vector<AttackCircle>{{.at = monster,
                                      .startSize = float(values[0]),
                                      .size = size,
                                      .time = attack.functionTime,
                                      .push = float(values[1])}};
  const int32 count = values[0];
  // A count of 0 is accepted only for the fourth pattern, which then gives an empty list and not
  // none.
  if (count > kMost || (count == 0 && attack.pattern != 4)) return {};
  if (!isAimed(attack))
    heading = radians(attack.pattern == 4 ? sway(values, random) : float(random % 360));
  // The number that chose the heading serves the distance too: 250 means 250 degrees for an
  // unaimed second or third pattern, and a share of 0.5, so between 100 and 300 the radius is 200.
  const float share = float(random % 100) / 100;
  const float radius = share * float(values[2] - values[1]) + float(values[1]);
  std::vector<AttackCircle> circles;
  for (int32 i = 0; i < count; ++i) {
    // Stays below 1: four circles all around stand at 0, 90, 180 and 270 degrees from the heading,
    // and none falls on the first.
    const float part = float(i) / float(count);
    AttackCircle circle{.startSize = size, .size = size};
    switch (attack.pattern) {
      case 2:  // all around
        circle.at = away(monster, heading + 2 * kPi * part, radius);
        break;
      case 3:  // a fan, one after another
        circle.at = away(monster, heading + radians(float(values[3])) * part, radius);
        circle.wait = float(i * values[4]) * kTenth;
        break;
      case 4:  // a line that runs away from it
        // Five circles between 100 and 600 stand at 100, 200, 300, 400 and 500.
        circle.at = away(monster, heading, std::lerp(float(values[1]), float(values[2]), part));
        circle.wait = float(i * values[3]) * kTenth;
        break;
    }
    circles.push_back(circle);
  }
  return circles;
}

}  // namespace morva
