/*
 * Raises toasts, the loading mark and an error window through the global signal functions and
 * reads the result from the display created for each test. Visibility is judged by the alpha of an
 * element's opacity group, after pass has moved time on.
 */
#include "foundation/screen_signals.h"

#include "engine/object/world.h"
#include "engine/ui/label.h"
#include "engine/ui/opacity_group.h"
#include "tests/engine/ui/screen.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

struct ScreenSignalsTest : testing::Test {
  Screen screen;
  Ref<SceneObject> display = UIResourcesLoader::create("UI_ScreenSignals");
  float alpha(const char* id) { return display->below(id)->find<OpacityGroup>()->alpha; }
  // Ten smaller frames instead of one jump let fades and timers run through their middle states.
  void pass(double seconds) {
    for (int i = 0; i < 10; ++i) stepFrame(seconds / 10);
  }
};

TEST_F(ScreenSignalsTest, aToastGoesByItself) {
  makeToast("saved@twice");
  pass(1);
  EXPECT_EQ(alpha("toast"), 1);
  EXPECT_EQ(display->below("words")->find<Label>()->text, "saved\ntwice");
  auto corners = rectOf(*display->below("toast")).corners();
  // The mean of two opposite corners is the centre; a hit there would mean that the toast swallows
  // touches.
  EXPECT_FALSE(display->find<Canvas>()->hit((corners[0] + corners[2]) / 2)) << "it's in the way";
  makeToast("saved@twice");  // shows already
  // This is 3 seconds after the first call, repeated words included.
  pass(2);
  EXPECT_EQ(alpha("toast"), 0);
}

TEST_F(ScreenSignalsTest, aLongToastFitsOnTheScreen) {
  std::string words;
  for (int i = 0; i < 60; ++i) words += "safe place ";
  makeToast(words);
  pass(1);
  const Vector2 size = rectOf(*display->below("toast")).size();
  EXPECT_LT(size.x, 1600);
  EXPECT_GT(size.y, 200) << "in several lines";
  // Six seconds in all, twice the time after which the short toast above was gone.
  pass(5);
  EXPECT_EQ(alpha("toast"), 1) << "who reads it needs more than a moment";
}

TEST_F(ScreenSignalsTest, theMarkStaysUntilNobodyWaits) {
  StartLoadAnime();
  StartLoadAnime();
  // Two starts and one stop leave one waiting, so the mark stays.
  StopLoadAnime();
  pass(1);
  EXPECT_EQ(alpha("mark"), 1);
  StopLoadAnime();
  pass(1);
  EXPECT_EQ(alpha("mark"), 0);
}

TEST_F(ScreenSignalsTest, anErrorOpensItsWindow) {
  screenSignals().systemError("the memory is full");
  stepFrame();
  auto window = findObject("UI_InApp_SystemWindow");
  ASSERT_TRUE(window);
  EXPECT_EQ(window->below("message")->find<Label>()->text, "the memory is full");
}

}  // namespace
}  // namespace morva
