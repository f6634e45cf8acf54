// Lets frames pass in tests, under a clock that moves by them alone.
#pragma once
#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/object/world.h"
#include "engine/task/scheduler.h"

namespace morva {

struct Frames : testing::Test {
  Frames() {
    resetGlobals();
    clock().stop();
  }
  ~Frames() override { resetGlobals(); }

  static void frames(int count = 1, double seconds = 0.02) {
    while (count--) {
      clock().pass(seconds);
      clock().beginFrame();
      deliverMessages();
      scheduler().awaitWorkers();
      scheduler().update();
      world().start();
      world().fixedSteps();
      world().steps();
      world().lateSteps();
      world().endFrame();
      scheduler().endFrame();
    }
  }
};

}  // namespace morva
