/*
 * Checks the dark overlay that covers the screen while a task runs. The manager darkens the
 * screen, calls the function it was given, waits for the task and then brightens again. Tests
 * drive this with frames of chosen length and watch the overlay's opacity and the count of waiting
 * marks.
 */
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/task/waits.h"
#include "foundation/screen_signals.h"
#include "tests/engine/ui/screen.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {
namespace {

struct FadeTest : testing::Test {
  FadeTest() {
    // Adds one for each mark that begins and takes one off for each that ends, so a mark that is
    // never ended leaves the count above zero.
    screenSignals().waiting.add([this](bool begins) { waiting += begins ? 1 : -1; });
  }
  OpacityGroup& overlay() { return *findAny<UIFadeScreenManager>()->sibling<OpacityGroup>(); }
  int waiting = 0;  // marks that are shown
  Screen screen;
};

TEST_F(FadeTest, theScreenIsDarkWhileTheTaskRuns) {
  std::string seen;
  UIFadeScreenManager::get().FadeProcessStart([&]() -> Task<bool> {
    // Notes the state at the moment the task is asked for: the screen must be fully dark and the
    // mark shown by then.
    seen = fmt::format("{} {}", overlay().alpha, waiting);
    // The coroutine's lambda captures nothing, because the lambda itself is gone when the
    // coroutine resumes.
    return []() -> Task<bool> {
      co_await seconds(1);
      co_return true;
    }();
  });
  EXPECT_TRUE(overlay().touchable) << "touches are blocked from the first frame on";
  stepFrame(0.25);
  EXPECT_GT(overlay().alpha, 0.49f);
  // Half dark, so the task hasn't been asked for yet.
  EXPECT_EQ(seen, "");
  stepFrame(0.3);
  stepFrame(0.1);
  EXPECT_EQ(seen, "1 1");
  stepFrame(1);
  stepFrame(0.3);
  stepFrame(0.1);
  EXPECT_EQ(overlay().alpha, 0);
  EXPECT_FALSE(overlay().touchable || waiting);
}

TEST_F(FadeTest, theLastOfSeveralTasksGivesTheScreenBack) {
  auto wait = [](double length) -> Task<bool> {
    co_await seconds(length);
    co_return true;
  };
  auto& fades = UIFadeScreenManager::get();
  fades.FadeProcessStart([&] { return wait(0.5); });
  stepFrame(0.5);
  stepFrame(0.1);
  fades.FadeProcessStart([&] { return wait(2); });
  for (int i = 0; i < 10; ++i) stepFrame(0.1);
  // The first task ended long ago, but the second still holds the screen. Both share one mark.
  EXPECT_EQ(overlay().alpha, 1);
  EXPECT_EQ(waiting, 1);
  for (int i = 0; i < 20; ++i) stepFrame(0.1);
  EXPECT_EQ(overlay().alpha, 0);
  EXPECT_EQ(waiting, 0);
}

TEST_F(FadeTest, aFailedTaskGivesTheScreenBack) {
  ExpectError failure("no such place behind the dark screen");
  UIFadeScreenManager::get().FadeProcessStart([]() -> Task<bool> {
    co_await nextFrame();
    throw std::runtime_error("no such place");
  });
  // These 1.2 seconds cover the darkening, the failure and the brightening.
  for (int i = 0; i < 12; ++i) stepFrame(0.1);
  EXPECT_EQ(overlay().alpha, 0);
  EXPECT_FALSE(waiting);
}

TEST_F(FadeTest, itOutlivesTheSceneThatItCovers) {
  UIFadeScreenManager::get().UpdateFadeAlpha(1);
  auto loading = loadScene("Gallery");
  stepFrame();
  stepFrame();
  EXPECT_EQ(activeScene(), "Gallery");
  EXPECT_EQ(overlay().alpha, 1);
}

}  // namespace
}  // namespace morva
