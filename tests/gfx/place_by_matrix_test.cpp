/*
 * Matrices are split into position, turn and scale for a scene object by two functions that differ
 * over mirrored and flat matrices. The tests reuse one object, so what an earlier call left behind
 * must be overwritten by the next.
 */
#include "gfx/place_by_matrix.h"

#include "tests/foundation/frames.h"

namespace morva {
namespace {

struct PlaceByMatrix : Frames {
  SceneObject& object = SceneObject::create("bone");
  // It must stay above mirrored, which is built from it; members are initialised in the order they
  // are declared.
  const Quaternion turned = Quaternion::about({0, 1, 0}, 90);
  const Matrix4 mirrored = Matrix4::placed({1, 2, 3}, turned, {-2, 2, 2});
};

TEST_F(PlaceByMatrix, takesPositionTurnAndScale) {
  UpdateTransformFromMatrix4x4(object, mirrored);
  EXPECT_EQ(object.localPosition(), (Vector3{1, 2, 3}));
  EXPECT_NEAR(object.localScale().x, -2, 1e-5);
  EXPECT_NEAR(object.localRotation().y, turned.y, 1e-5);
  // The third argument flips the sign of the x scale, here from -2 to 2, and below from 1 to -1.
  UpdateTransformFromMatrix4x4(object, mirrored, true, true);
  EXPECT_NEAR(object.localScale().x, 2, 1e-5);
  EXPECT_EQ(object.localRotation(), Quaternion()) << "a mirrored root bone isn't turned";
  UpdateTransformFromFloat4x4(object, mirrored);
  EXPECT_NEAR(object.localScale().x, 2, 1e-5);
  EXPECT_NEAR(object.localRotation().y, turned.y, 1e-5);
}

TEST_F(PlaceByMatrix, aMatrixWithoutVolumeHidesOrResets) {
  Matrix4 flat = Matrix4::placed({1, 2, 3}, {}, {0, 0, 0});
  UpdateTransformFromMatrix4x4(object, flat, true);
  EXPECT_EQ(object.localPosition(), Vector3());
  // This function falls back to no move and a scale of 1, whereas the other keeps the position and
  // hides the object with a scale of 0.
  EXPECT_EQ(object.localScale(), (Vector3{-1, 1, 1}));
  UpdateTransformFromFloat4x4(object, flat);
  EXPECT_EQ(object.localPosition(), (Vector3{1, 2, 3}));
  EXPECT_EQ(object.localScale(), Vector3());
  UpdateTransformFromFloat4x4(object, Matrix4::placed({}, turned, {1, 0, 1}));
  EXPECT_EQ(object.localRotation(), Quaternion()) << "what is flat isn't turned";
}

}  // namespace
}  // namespace morva
