#include "engine/task/waits.h"
#include "foundation/fps.h"
#include "foundation/new_mail_anim.h"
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
  frames(1, 0.016);
  EXPECT_EQ(FPS::getFrameCount(), 63);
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

TEST_F(SmallThings, theLetterOfNewMailRollsInBlinksAndGoes) {
  auto& icon = SceneObject::create("letter").add<Picture>();
  auto& mail = SceneObject::create("mail").add<NewMailAnim>();
  mail.mailIcon = icon;
  mail.flashMax = 1;
  icon.object().setActive(false);
  mail.AnimIcon();
  mail.AnimIcon();
  frames(1, 0.5);
  EXPECT_NEAR(icon.rect().position().x, 721, 2);
  frames(1, 2);
  EXPECT_EQ(icon.rect().position().x, 0);
  frames(1, 0.25);
  EXPECT_EQ(icon.color.a, 0.75f);
  frames(4, 0.25);
  EXPECT_EQ(icon.color.a, 0.75f) << "it comes back from the half";
  frames(4, 0.25);
  EXPECT_FALSE(icon.object().active());
  mail.AnimIcon();
  EXPECT_TRUE(icon.object().active());
}

TEST_F(SmallThings, aResourceThatFailsToLoadOpensTheErrorWindow) {
  std::string said;
  screenSignals().systemError.add([&](const std::string& text) { said += text + ";"; });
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
