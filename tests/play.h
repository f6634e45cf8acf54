// The sample world inside the test's process, and a client in it. Frames are stepped: the clock
// moves only when everything that was sent has been handled.
#pragma once
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "engine/task/task.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/world.h"

namespace morva {

/// Where the sample world keeps what it has.
inline Folder worldFolder() { return Folder(dataFolder().root().parent_path() / "world"); }

/// Mira and Tobin stand in the village, where no monster joins in. Who is new begins in the meadow.
struct InSampleWorld {
  InSampleWorld() : world(worldFolder().root()) {
    clock().stop();
    settings().read(world.settings());
    for (int32 uuid : {1001, 1002}) world.characters.find(uuid)->place = sample::kHarbour;
  }

  static void frames(int count) {
    while (count--) stepFrame();
  }
  /// Steps until it holds. False when it still doesn't after that many seconds of the game's time.
  template <class Condition>
  static bool until(Condition condition, double seconds = 60) {
    for (double end = clock().frameTime() + seconds; !condition(); stepFrame())
      if (clock().frameTime() >= end) return false;
    return true;
  }
  /// Of a task, or a deed.
  template <class Question>
  static auto result(Question question) {
    until([&] { return question.done(); });
    return question.result();
  }

  sample::SampleWorld world;
};

struct Play : testing::Test, InSampleWorld {};

}  // namespace morva
