/*
 * Checks that update() carries an Object3D's fields over to its scene object with x and yaw
 * mirrored, and that turning, fading and rounding keep to their limits.
 */
#include "world/object3d.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

Object3D& make() { return SceneObject::create("thing").add<Object3D>(); }

TEST(Object3D, standsMirroredInTheScene) {
  auto& thing = make();
  thing.m_position = {10, 2, 5};
  thing.m_rotation = {0, 30, 0};
  thing.m_scale = {2, 2, 2};
  EXPECT_EQ(thing.object().position(), (Vector3{}));
  thing.update();
  EXPECT_EQ(thing.object().position(), (Vector3{-10, 2, 5}));
  EXPECT_NEAR(thing.object().rotation().eulerAngles().y, 330, 1e-3);
  EXPECT_EQ(thing.object().localScale(), (Vector3{2, 2, 2}));

  thing.object().setPosition({7, 7, 7});
  // Floats near 10 lie about 0.00000095 apart, so this does change x, yet update() leaves the
  // scene position alone.
  thing.m_position.x += 0.000001f;
  thing.update();
  EXPECT_EQ(thing.object().position(), (Vector3{7, 7, 7})) << "moved by next to nothing";
  auto& leader = make();
  leader.m_position = {1, 0, 0};
  // The leader is never updated, so the -1 comes from its m_position, mirrored, and not from its
  // scene object.
  thing.synchroObj = leader;
  thing.update();
  EXPECT_EQ(thing.object().position(), (Vector3{-1, 0, 0}));
}

TEST(Object3D, looksAtWhatIsFarEnough) {
  auto& thing = make();
  // The first target is about 1.03 away and leaves the yaw at 11; straight ahead gives 360, not 0.
  const std::pair<Vector3, float> cases[] = {
      {{0.5f, 0, 0.9f}, 11},
      {{0, 0, 3}, 360},
      {{0, 0, -3}, 180},
      {{3, 0, 0}, 90},
  };
  for (auto& [target, yaw] : cases) {
    thing.setRotation(11);
    thing.LookAtTargetPosition(target);
    EXPECT_FLOAT_EQ(thing.m_rotation.y, yaw) << target.x << ' ' << target.z;
  }
}

TEST(Object3D, fadesToItsTarget) {
  auto& thing = make();
  thing.m_color = 0xFF102030;
  thing.setMotionAlpha(-5, -100);
  // Alpha starts at 255 and loses 100 a call; 55 - 100 stops at 0, although the target is -5.
  for (int32 alpha : {155, 55, 0, 0}) {
    thing.updateMotionAlpha();
    EXPECT_EQ(thing.getAlpha(), alpha);
  }
  EXPECT_EQ(thing.m_color, 0x00102030u);
}

TEST(Object3D, roundsAsTheServerDoes) {
  // The cut is to 1/256 and towards zero: 1.999 * 256 = 511.7 becomes 511 / 256.
  EXPECT_EQ(Object3D::RoundDownVector3({1.999f, 7, -1.999f}),
            (Vector3{1.99609375f, 7, -1.99609375f}));
}

}  // namespace
}  // namespace morva
