/*
 * Checks the small number helpers that pack values for files, work on the ground plane and build
 * bone matrices. The exact results matter, since cutting off and rounding differ in the last step.
 */
#include "foundation/numbers.h"

#include "foundation/fixed_point.h"
#include "foundation/ground_plane.h"

namespace morva {
namespace {

TEST(Numbers, packAsFilesDo) {
  // Cut towards zero to steps of 1/256: 1.999 * 256 is 511.7, and 511 / 256 is 1.99609375.
  EXPECT_EQ(BigDecimal(1.999f), 1.99609375f);
  EXPECT_EQ(BigDecimal(-1.999f), -1.99609375f);
  EXPECT_EQ(ConvertColorToInt32({1, 0.5f, 0, 1}), int32(0xFFFF7F00));
  // Parts beyond 0 to 1 are limited, so they cannot spill into the next byte.
  EXPECT_EQ(ConvertColorToInt32({2, -1, 0, 1}), int32(0xFFFF0000));
}

// Tries each value of the lowest byte, as cutting off after the division could lose one step.
TEST(Numbers, aColourWordSurvivesTheWayThroughFloats) {
  for (uint32 part = 0; part < 256; ++part)
    EXPECT_EQ(uint32(ConvertColorToInt32(Color::argb(part))), part);
}

TEST(GroundPlane, ignoresHeight) {
  EXPECT_EQ(MagnitudeXZ({3, 100, 4}, {0, 0, 0}), 5);
  // Directions are in degrees from the z axis towards x, and the height is passed on.
  Vector3 east = CalcPositionWithDirectionAndMoveValue({0, 5, 0}, 90, 2);
  EXPECT_NEAR(east.x, 2, 1e-6);
  EXPECT_EQ(east.y, 5);
  EXPECT_NEAR(east.z, 0, 1e-6);
}

TEST(FixedPoint, bonesFaceWhereTheyAreTold) {
  // One is 4096 inside, so 1.5 is 6144. Small negative values become 0 and not -1.
  EXPECT_EQ(floatToInnerInt(1.5f), 6144);
  EXPECT_EQ(floatToInnerInt(-0.0001f), 0);
  // The bone stands at z 5 and faces along x, so a point one step ahead lies at (1, 0, 5),
  // whatever the roll.
  Vector3 ahead = boneMatrix({0, 0, 5}, {1, 0, 0}, 30).point({0, 0, 1});
  EXPECT_NEAR(ahead.x, 1, 1e-6);
  EXPECT_NEAR(ahead.z, 5, 1e-6);
  EXPECT_EQ(boneMatrix({}, {0, 0, -1}, 0), Matrix4());
}

}  // namespace
}  // namespace morva
