// Stairs, bridges and boxes, and who walks there.
#include "world/ground/thing_blocks.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

ScriptHeight row(std::initializer_list<uint8> tenths, int32 x, int32 z) {
  return {.m_centerX = x + int32(tenths.size()) / 2,
          .m_centerY = z,
          .m_width = int32(tenths.size()),
          .m_height = 1,
          .m_heightData = tenths};
}

/// Flat ground. The bridge lies along x from 10 to 17, with a gap that one can walk through.
struct Blocks : testing::Test {
  Blocks() {
    blocks.add(1, 0, row({8, 16, 24, 0, 0, 24, 16, 8}, 10, 5));
    blocks.add(1, 0, row({0, 0, 0, 30, 30, 0, 0, 0}, 10, 5), /*isThin=*/true);
  }

  /// As a character walks: a bit more than a tenth of a unit in each frame.
  Vector3 walk(Vector3 from, Vector2 to) {
    constexpr int32 kFrame = 16;
    const Vector2 step = (to - Vector2{from.x, from.z}) / 100;
    ThingBlocks::Walker walker;
    for (int i = 0; i < 100; ++i) {
      const Vector3 before = from;
      from = {from.x + step.x, from.y / 2,
              from.z + step.y};  // halfway to the ground, as it lets one
      blocks.walk(before, from, walker, kFrame);
    }
    return from;
  }

  ThingBlocks blocks;
};

TEST_F(Blocks, carryWhoeverClimbsThemAndLetOthersPassBelow) {
  const struct {
    const char* what;
    Vector3 from;
    Vector2 to;
    Vector3 end;
  } kWalks[] = {
      {"up to its middle", {8.5f, 0, 5.5f}, {14, 5.5f}, {14, 3, 5.5f}},
      {"over it", {8.5f, 0, 5.5f}, {20, 5.5f}, {20, 0, 5.5f}},
      {"through the gap", {14, 0, 2}, {14, 9}, {14, 0, 9}},
      {"into its side", {12.5f, 0, 2}, {12.5f, 9}, {12.5f, 0, 4.95f}},
      {"along its side", {12.1f, 0, 3}, {12.9f, 7}, {12.9f, 0, 4.96f}},
      {"past it", {8.5f, 0, 2}, {20, 2}, {20, 0, 2}},
  };
  for (const auto& [what, from, to, end] : kWalks) {
    const Vector3 at = walk(from, to);
    EXPECT_NEAR(at.x, end.x, .3f) << what;
    EXPECT_NEAR(at.y, end.y, .25f) << what;
    EXPECT_NEAR(at.z, end.z, .3f) << what;
  }
}

TEST_F(Blocks, liftWhomSomethingIsPlacedOnAndTellWhoIsStuck) {
  const struct {
    const char* what;
    uint8 tenths;
    float foot, stands;  // below 0: is stuck
  } kThings[] = {{"a step", 8, 0, .8f}, {"a column", 255, 0, -1}, {"a low roof", 30, 2, -1}};
  for (const auto& [what, tenths, foot, stands] : kThings) {
    ThingBlocks one;
    one.add(2, foot, row({tenths}, 3, 3), /*isThin=*/false);
    Vector3 at{3.5f, 0, 3.5f};
    EXPECT_EQ(one.rescue(at), stands >= 0) << what;
    if (stands >= 0) EXPECT_FLOAT_EQ(at.y, stands) << what;
  }
}

TEST_F(Blocks, letNobodyStandRightBelowWhatIsSolid) {
  ThingBlocks one;
  one.add(1, 0, row({30}, 3, 3));
  EXPECT_TRUE(one.standAt(3, 3, 3));
  one.add(2, 4, row({255}, 3, 3));
  EXPECT_FALSE(one.standAt(3, 3, 3));
}

/// What has carried them was taken away. Other things still stand.
TEST_F(Blocks, letWhomNothingCarriesFall) { EXPECT_NEAR(walk({30, 6, 30}, {30, 30}).y, 0, .1f); }

TEST_F(Blocks, areGoneWithTheirThing) {
  blocks.remove(1);
  const Vector3 at = walk({12.5f, 0, 2}, {12.5f, 9});
  EXPECT_FLOAT_EQ(at.z, 9);
}

}  // namespace
}  // namespace morva
