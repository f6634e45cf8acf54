/*
 * Checks a frame counter, the text of toasts and the reporting of failed loads, the last two
 * through listeners on screenSignals().
 */
#include "engine/task/waits.h"
#include "foundation/fps.h"
#include "foundation/resource_task.h"
#include "foundation/screen_signals.h"
#include "tests/foundation/frames.h"

namespace morva {
namespace {

struct SmallThings : Frames {};

TEST_F(SmallThings, framesAreCountedOverALittleMoreThanASecond) {
  SceneObject::create("clock").add<FPS>();
  frames(62, 0.016);
  EXPECT_EQ(FPS::getFrameCount(), 0);
  // 62 frames make 0.992 s, this one 1.008 s, which ends the count.
  frames(1, 0.016);
  EXPECT_EQ(FPS::getFrameCount(), 63);
  // The 0.008 s left over are not carried on, or ten of these frames would do.
  frames(11, 0.1);
  EXPECT_EQ(FPS::getFrameCount(), 11);
}

TEST_F(SmallThings, aToastBreaksItsLines) {
  std::string shown;
  makeToast("nobody listens");
  screenSignals().toast.add([&](const std::string& text) { shown = text; });
  makeToast("two@lines");
  EXPECT_EQ(shown, "two\nlines");
}

TEST_F(SmallThings, aResourceThatFailsToLoadOpensTheErrorWindow) {
  std::string said;
  screenSignals().systemError.add([&](const std::string& text) { said += text + ";"; });
  // Taken by value, since the coroutine reads the text after its first wait, when the caller's
  // argument is gone.
  auto load = [](std::string failure) -> Task<> {
    co_await nextFrame();
    if (failure == "cancelled") throw Cancelled();
    if (!failure.empty()) throw std::runtime_error(failure);
  };
  for (auto* failure : {"", "no file", "cancelled"})
    RunResourcesLoadTaskHandlingErrorAsync(load(failure));
  frames(2);
  EXPECT_EQ(said, "no file;cancelled;");
}

}  // namespace
}  // namespace morva
