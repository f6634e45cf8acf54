/*
 * Checks the transform maths by round trips: a matrix is built from position, angles and scale,
 * taken apart and compared with what went in, and points are projected and brought back. A helper
 * with a tolerance compares vectors where rounding is expected. Exact equality is used where one
 * defined result is required, as for odd whole-number divisions.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/base/numbers.h"
#include "engine/math/matrix.h"

namespace morva {
namespace {

// The tolerance is an absolute distance, not a share of the length. A NaN in either vector makes
// the comparison false, so it fails here as well.
void expectNear(Vector3 a, Vector3 b) {
  EXPECT_LT(length(a - b), 1e-4f) << a.x << ' ' << a.y << ' ' << a.z;
}

TEST(Matrix, comesApartIntoWhatItWasMadeOf) {
  for (Vector3 angles : {Vector3{10, 200, 30}, Vector3{-80, 5, 179}, Vector3{0, 180, 0}})
    for (Vector3 scale : {Vector3{1, 1, 1}, Vector3{2, 3, 4}, Vector3{-2, 1, 1}}) {
      auto made = Matrix4::placed({1, 2, 3}, Quaternion::euler(angles), scale);
      auto apart = Placement::of(made);
      // The mirror of scale (-2, 1, 1) has to come back on x, although a flip of another axis with
      // a different rotation gives the same matrix.
      expectNear(apart.scale, scale);
      expectNear(apart.matrix().point({5, 6, 7}), made.point({5, 6, 7}));
    }
}

TEST(Matrix, keepsAnExactOneAndRefusesNonsense) {
  auto nearly = Matrix4::placed({}, Quaternion::euler({33, 77, 11}), {1, 1, 1});
  // Rounding leaves the axes of a rotated matrix only nearly one long, yet the scale must come out
  // as exactly 1.
  EXPECT_EQ(Placement::of(nearly).scale, (Vector3{1, 1, 1}));
  Matrix4 broken;
  broken(0, 0) = std::numeric_limits<float>::quiet_NaN();
  EXPECT_EQ(Placement::of(broken).matrix(), Matrix4{});
  EXPECT_EQ(Placement::of(Matrix4::scaling({0, 1, 1})).matrix(), Matrix4{});
}

TEST(Matrix, projectsWhatLiesAheadIntoThePicture) {
  auto projection = Matrix4::perspective(60, 2, 1, 100);
  expectNear(projection.point({0, 0, 1}), {0, 0, -1});
  // The near plane at 1 lands on depth -1 and the far plane at 100 on +1.
  expectNear(projection.point({0, 0, 100}), {0, 0, 1});
  expectNear(projection.inverse().point(projection.point({3, -2, 40})), {3, -2, 40});
}

TEST(Quaternion, looksAndTellsItsAngles) {
  expectNear(Quaternion::look({1, 0, 0}) * Vector3{0, 0, 1}, {1, 0, 0});
  expectNear(Quaternion::euler({0, 90, 0}) * Vector3{0, 0, 1}, {1, 0, 0});
  // With x at 90 the other two angles turn about the same axis, so many pairs fit; the whole turn
  // is expected in y, as (90, 40, 0).
  for (Vector3 angles : {Vector3{10, 20, 30}, Vector3{350, 200, 90}, Vector3{90, 40, 0}})
    expectNear(Quaternion::euler(angles).eulerAngles(), angles);
}

TEST(Numbers, areDefinedForEveryInput) {
  constexpr int32 lowest = std::numeric_limits<int32>::min();
  EXPECT_EQ(toWhole<int32>(1e20), std::numeric_limits<int32>::max());
  EXPECT_EQ(toWhole<int32>(std::numeric_limits<double>::quiet_NaN()), 0);
  EXPECT_EQ(toWhole<int32>(-3.9), -3);
  EXPECT_EQ(divide(7, 0), 0);
  // The true quotient is 2147483648, one more than an int32 holds, and plain C++ division leaves
  // that case undefined.
  EXPECT_EQ(divide(lowest, -1), lowest);
  EXPECT_EQ(remainder(lowest, -1), 0);
}

}  // namespace
}  // namespace morva
