/*
 * Checks what key frames give at a time, for single numbers and for turns. Both tests build a
 * KeyframeSequence through one helper and compare what its at() returns within 1e-4. The first
 * runs through a table of times inside, before and after the key frames; the second holds turns in
 * the components of a Vector4.
 */
#include "gfx/scenegraph/keyframes.h"

#include <gtest/gtest.h>

namespace morva::m3g {
namespace {

// Needs at least one key: last and duration come from the final one, and both must be read before
// keys is moved away.
KeyframeSequence sequence(Interpolation interpolation, std::vector<KeyframeSequence::Keyframe> keys,
                          bool loops = false) {
  KeyframeSequence result{.interpolation = interpolation, .loops = loops, .components = 1};
  result.last = keys.size() - 1;
  result.duration = keys.back().time;
  result.keyframes = std::move(keys);
  return result;
}

TEST(Keyframes, giveTheValueOfEveryTime) {
  std::vector<KeyframeSequence::Keyframe> ramp{
      {0, {0}},
      {100, {10}},
  };
  std::vector<KeyframeSequence::Keyframe> hill{
      {0, {0}},
      {10, {1}},
      {20, {3}},
      {30, {4}},
  };
  struct {
    Interpolation interpolation;
    const std::vector<KeyframeSequence::Keyframe>& keys;
    bool loops;
    int32 time;
    float value;
  } cases[] = {
      {Interpolation::LINEAR, ramp, false, 50, 5},
      {Interpolation::LINEAR, ramp, false, -10, 0},
      {Interpolation::LINEAR, ramp, false, 150, 10},
      {Interpolation::LINEAR, ramp, true, 250, 5},
      {Interpolation::LINEAR, ramp, true, -30, 0},
      {Interpolation::STEP, ramp, false, 99, 0},
      {Interpolation::SPLINE, hill, false, 15, 2},  // both of its ends lie level
      {Interpolation::SPLINE, hill, false, 12, 1.208f},
      {Interpolation::SPLINE, hill, true, 12, 1.352f},  // rises through all its key frames
  };
  // At 250 a loop of 100 stands at 50 and gives 5, but -30, before the first key frame, isn't
  // wrapped. A fifth of the way from 1 to 3, a Hermite curve with level ends gives 0.896 * 1 +
  // 0.104 * 3 = 1.208; slopes of 1.5 at both ends, half of 3 - 0 and of 4 - 1, add 0.144.
  for (auto& each : cases)
    EXPECT_NEAR(sequence(each.interpolation, each.keys, each.loops).at(each.time).x, each.value,
                1e-4)
        << int(each.interpolation) << ' ' << each.loops << ' ' << each.time;
}

TEST(Keyframes, turnEvenly) {
  auto about = [](float degrees) {
    auto q = Quaternion::about({0, 1, 0}, degrees);
    return Vector4{q.x, q.y, q.z, q.w};
  };
  for (auto interpolation : {Interpolation::SLERP, Interpolation::SQUAD}) {
    auto turn = sequence(interpolation, {
                                            {0, about(0)},
                                            {10, about(30)},
                                            {20, about(60)},
                                        });
    // The y of a turn is the sine of half its angle: merely averaging the components would give
    // 0.1294 here instead of 0.1305.
    EXPECT_NEAR(turn.at(5).y, about(15).y, 1e-4) << int(interpolation);
    EXPECT_NEAR(turn.at(15).y, about(45).y, 1e-4) << int(interpolation);
  }
}

}  // namespace
}  // namespace morva::m3g
