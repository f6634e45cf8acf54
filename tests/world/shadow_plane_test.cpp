/*
 * Checks that a shadow lies along sloping ground, flattens beside a wall and vanishes when the
 * option is off. shadowAt() moves the object, runs a frame, draws its ShadowGen and returns the
 * recorded matrix.
 */
#include "world/shadow_plane.h"

#include <gtest/gtest.h>

#include "bridge/options.h"
#include "engine/app/frame.h"
#include "engine/draw/empty_device.h"
#include "world/surroundings.h"

namespace morva {
namespace {

/// Keeps where the last mesh was drawn.
struct Recorder : EmptyDevice {
  Matrix4 place;
  Recorder() : EmptyDevice(8, 8) {}
  void draw(const DrawItem& item) override { place = item.place; }
};

TEST(ShadowPlane, liesOnTheSlopeAndNotUpAWall) {
  const auto slope = [](float x, float z) { return x / 2 - z / 4; };
  surroundings().groundHeight = slope;
  surroundings().isGround = [](float x, float) { return x < 20; };
  options().DrawShadowFlag = Options::SETTING_ON;
  auto& who = SceneObject::create("who");
  castShadow(who, true);
  const auto shadowAt = [&](float x, float z) {
    // x and z are ground coordinates; the scene mirrors x, so it is negated here and turned back
    // before slope() is asked below.
    who.setPosition({-x, slope(x, z), z});
    stepFrame();
    DrawList list;
    list.begin({.projection = Matrix4::orthographic(-99, 99, -99, 99, -99, 99)}, true);
    who.findBelow<ShadowGen>()->draw(list);
    // A new recorder for each call keeps an earlier matrix from passing for a shadow that was not
    // drawn.
    Recorder recorder;
    list.draw(recorder);
    return recorder.place;
  };
  const Matrix4 onSlope = shadowAt(10, 10);
  // Three corners settle the whole plane, and the ground tilts differently along x and z, so
  // swapped axes would show.
  for (Vector3 corner : {Vector3{1, 0, 1}, {-1, 0, 1}, {1, 0, -1}}) {
    const Vector3 at = onSlope.point(corner);
    const float above = at.y - slope(-at.x, at.z);
    EXPECT_TRUE(above > .05f && above < .1f) << above;
  }
  // Local -x is uphill, rising 1/2 per unit, but the ground ends at 20, so only half that rise,
  // 0.25, remains.
  EXPECT_NEAR(shadowAt(19.5f, 10).direction({-1, 0, 0}).y, .25f, 1e-3f) << "half of it is a wall";
  options().DrawShadowFlag = Options::SETTING_OFF;
  EXPECT_EQ(shadowAt(10, 10), Matrix4()) << "the player wants none";
}

}  // namespace
}  // namespace morva
