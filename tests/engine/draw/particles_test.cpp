/*
 * Steps a stopped clock by hand to see when particles cease playing, with and without looping.
 */
#include "engine/draw/particles.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/object/scene_object.h"

namespace morva {
namespace {

TEST(Particles, endByThemselvesUnlessTheyLoop) {
  clock().stop();
  auto& particles = SceneObject::create("Spark").add<Particles>();
  stepFrame(0.1);
  EXPECT_FALSE(particles.playing());
  particles.play();
  // Still playing 0.4 seconds after play(), ended at 0.6.
  stepFrame(0.4);
  EXPECT_TRUE(particles.playing());
  stepFrame(0.2);
  EXPECT_FALSE(particles.playing());

  particles.looping = true;
  particles.play();
  // Three seconds, far beyond the single run above, so only looping explains it.
  for (int i = 0; i < 30; ++i) stepFrame(0.1);
  EXPECT_TRUE(particles.playing());
  particles.stop();
  for (int i = 0; i < 6; ++i) stepFrame(0.1);
  EXPECT_FALSE(particles.playing());
}

}  // namespace
}  // namespace morva
