// Lets frames pass in tests, under a clock that moves by them alone.
#pragma once
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva {

struct Frames : testing::Test {
  Frames() {
    resetGlobals();
    clock().stop();
  }
  ~Frames() override { resetGlobals(); }

  static void frames(int count = 1, double seconds = 0.02) {
    while (count--) stepFrame(seconds);
  }
  /// Lets frames pass until a task is done, and gives its result.
  template <class T>
  static T finish(Task<T> task) {
    std::optional<T> result;
    auto taking = [](Task<T> task, std::optional<T>* result) -> Task<> { *result = co_await task; }(
                                                                 std::move(task), &result);
    while (!taking.done()) frames();
    return result.value();
  }
};

}  // namespace morva
