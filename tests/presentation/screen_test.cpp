/*
 * Drives fades, floating texts, numbers, bars, bubbles and banners through simulated frames and
 * reads back what they show. The fixture puts the keys of the sample data into the settings and
 * owns a screen; tests then create a presenter, let time pass in steps of ten milliseconds and
 * look at its objects or counters. Some tests replace hooks or options that are shared by the
 * whole program, so the order of those steps matters.
 */
#include "tests/engine/ui/screen.h"

#include "bridge/options.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/settings/settings.h"
#include "presentation/overlay/cool_time_bars.h"
#include "presentation/overlay/floating_text.h"
#include "presentation/overlay/number_display.h"
#include "presentation/overlay/speech_bubble.h"
#include "presentation/screen/flash.h"
#include "presentation/screen/rare_item_banner.h"
#include "presentation/screen/screen_fade.h"
#include "presentation/script/script_min_window.h"
#include "presentation/script/stamp_card.h"
#include "sampleworld/contents/archives.h"
#include "scenes/effect_stage.h"
#include "skills/stage.h"
#include "state/bag.h"
#include "state/customer.h"
#include "ui/ui_resources_loader.h"
#include "ui/ui_surroundings.h"

namespace morva {
namespace {

struct Presenters : testing::Test {
  Presenters() {
    settings().set("ZIP_PASSWORD", sample::Keys().archives);
    settings().set("DATA_KEY", sample::Keys().scramble);
  }
  Screen screen;
  // Whole steps of 10 ms; a remainder is dropped, so pass(1935) lasts as long as pass(1930).
  static void pass(int milliseconds) {
    for (int i = 0; i < milliseconds / 10; ++i) stepFrame(.01);
  }
};

TEST_F(Presenters, aScriptsDarknessStays) {
  auto& script = scriptFade();
  script.Fadeout(20);
  EXPECT_FALSE(script.isFadeinEnd()) << "it has begun";
  // A flash during the script's fade must not take the darkness over, neither now nor once the
  // fade has ended.
  stage().flash(1, 128, 50);
  pass(1930);
  EXPECT_TRUE(script.isFadeoutEnd());
  stage().flash(1, 128, 50);
  EXPECT_TRUE(script.isFadeoutEnd()) << "a skill's light is no dawn";
  EXPECT_TRUE(script.object().children()[0]->active());
  script.ClearFade();
  EXPECT_TRUE(script.isFadeinEnd());
  // The same call as before, but with the script's darkness cleared it does start a fade. Both
  // therefore share one state, and the script merely has precedence.
  stage().flash(1, 128, 50);
  EXPECT_FALSE(script.isFadeinEnd());
  pass(1000);
  EXPECT_TRUE(script.isFadeinEnd());

  // Leaves a lasting tint of 128. The flash of 64 has to return to it when it ends, and not to a
  // clear screen.
  SetFlashMonitor(2, 128, 0);
  stage().flash(1, 64, 50);
  pass(1000);
  EXPECT_EQ(script.getAlpha(), 128.f / 255) << "the red of an evening";
}

TEST_F(Presenters, aFloatingTextPlaysItsSteps) {
  CharDisplay text({}, "+5", 0xFFFFFFFF, 12);
  text.AddMotionShow(true, 0);
  text.Next();
  // The move starts 100 ms into its step and takes 500. After 350 ms it is (350 - 100) / 500 =
  // half done, at 15 of 30; after 600 it is complete. The -10 asked for becomes 30, threefold and
  // with its sign turned.
  text.AddMotionMove(0, -10, 100, 500);
  text.AddMotionAlpha(0, 0, 600);
  text.Next();
  EXPECT_TRUE(text.pass(16));
  EXPECT_TRUE(text.isShown());
  EXPECT_TRUE(text.pass(16)) << "the next step begins a frame later";
  EXPECT_TRUE(text.pass(350));
  EXPECT_EQ(text.state().offset, (Vector2{0, 15}));
  EXPECT_TRUE(text.pass(250));
  EXPECT_EQ(text.state().offset, (Vector2{0, 30}));
  EXPECT_EQ(text.state().alpha, 0);
  // With the last step done, the text reports that it is over.
  EXPECT_FALSE(text.pass(16));
}

TEST_F(Presenters, numbersShowAsFarAsThePlayerChoosesMeanwhile) {
  auto& numbers = SceneObject::create("numbers").add<NumberDisplay>();
  const struct {
    int32 option;
    size_t shown;  // of one's own, the party's and others'
  } cases[] = {{1, 1}, {2, 2}, {15, 3}, {7, 0}};
  for (auto& [option, shown] : cases) {
    options().OthersPlayerDamageDispType = option;
    // Counted anew for each option, because the numbers of the earlier options are still there.
    const size_t before = numbers.count();
    for (auto range : {DRAWRANGE_Player, DRAWRANGE_Party, DRAWRANGE_Other})
      SetNumber({.number = 5, .range = range});
    EXPECT_EQ(numbers.count() - before, shown) << option;
  }
}

TEST_F(Presenters, barsTellWhatIsLeft) {
  auto& bars = SceneObject::create("bars").add<BarManager>();
  // Joins how far the filled pictures are filled, in their order, so one string tells both which
  // bars are shown and how full they are.
  auto shown = [&] {
    std::string parts;
    for (auto& picture : bars.object().allBelow<Picture>())
      if (picture->mode == PictureMode::FilledAcross)
        parts += fmt::format("{:.1f} ", picture->amount);
    return parts;
  };
  // 300 of 1000 are left of the cast, so it is 1 - 0.3 = 0.7 full. The second bar has the same
  // times and yet is not shown while the cast lasts.
  bars.UpDate({300, 1000}, {300, 1000}, {0, 0});
  EXPECT_EQ(shown(), "0.7 ") << "a cast fills";
  // Without a cast the other two appear, and they show the part that is left: 300 / 1000 and 500 /
  // 1000.
  bars.UpDate({0, 1000}, {300, 1000}, {500, 1000});
  EXPECT_EQ(shown(), "0.3 0.5 ");
  bars.UpDate({0, 1000}, {300, 0}, {0, 1000});
  EXPECT_EQ(shown(), "") << "what has no length is over";
}

TEST_F(Presenters, aBubbleHoldsTwoPicturesAtMost) {
  auto& bubble = MessagePlate::create();
  EXPECT_FALSE(bubble.SetDrawParameter({""}));
  // Switched on beforehand, so that the last check shows that taking new words hides the bubble.
  bubble.object().setActive(true);
  // Three marks for two pictures. Ⓒ stays a letter although it comes first in the text; Ⓐ and Ⓑ
  // give way to a wide space that keeps room for their pictures.
  EXPECT_TRUE(bubble.SetDrawParameter({"Ⓒ like Ⓐ", "and Ⓑ"}));
  EXPECT_EQ(bubble.object().below("words")->find<Label>()->text, "Ⓒ like 　\nand 　");
  EXPECT_TRUE(bubble.object().below("icon2")->active());
  EXPECT_FALSE(bubble.object().active()) << "it would stand where its speaker was";
}

TEST_F(Presenters, theSmallWindowGivesWayToMenusAndComesBack) {
  auto& window = *UIResourcesLoader::create("UI_ScriptMinWindow")->findBelow<ScriptMinWindow>();
  auto content = window.object().below("content");
  stepFrame();
  EXPECT_FALSE(content->active());
  window.SetDraw(30, "a/b");
  pass(600);
  EXPECT_TRUE(content->active());
  EXPECT_EQ(window.object().below("words")->find<Label>()->text, "a\nb");
  // The hook belongs to the whole program and is taken back below. The window stays hidden as long
  // as it answers true.
  uiSurroundings().menuListShown = [] { return true; };
  pass(1000);
  EXPECT_FALSE(content->active());
  uiSurroundings().menuListShown = nullptr;
  pass(1000);
  EXPECT_TRUE(content->active()) << "its time went on meanwhile";
  // By now 4200 ms have passed since SetDraw. After 2600 the window was still there, and the
  // second under the menu counted as well.
  pass(1600);
  EXPECT_FALSE(content->active());
}

TEST_F(Presenters, rareFindsAreAnnouncedOneAfterTheOther) {
  sample::copyArchives(dataFolder().root());
  auto& banners = SceneObject::create("banners").add<RareTelopManager>();
  SceneObject::create("models").add<ModelFactory>();
  for (auto* item : {"sword", "shield"}) banners.AddItem(item);
  pass(100);
  // The first of the two has already left the queue to be shown; the second waits for it.
  EXPECT_EQ(banners.waiting(), 1);
  EXPECT_TRUE(findObject("UI_RareTelop"));
  pass(7000);
  EXPECT_EQ(banners.waiting(), 0);
  EXPECT_FALSE(findObject("UI_RareTelop"));
  customer().part<ItemBag>().hold({.uuid = 1});
  banners.AddItem("bow");
  // Read before a frame has passed, so the find was turned away and not merely shown already.
  EXPECT_EQ(banners.waiting(), 0) << "it may not be kept";
}

/// Whatever is open goes with its scene, and leaves nothing that hinders the next.
TEST_F(Presenters, theStageShowsAllAndChangesInTheMiddle) {
  sample::copyArchives(dataFolder().root());
  // The second round loads the scene again while the effects of the first may still be running.
  for (int round = 0; round < 2; ++round) {
    auto loading = loadScene("EffectStage");
    pass(300);
    auto stage = findAny<EffectStage>();
    ASSERT_TRUE(stage);
    for (auto& name : EffectStage::names()) {
      EXPECT_TRUE(stage->play(name));
      // Too short for a longer effect to finish, so the next one starts on top of it.
      pass(50);
    }
  }
  auto leaving = loadScene("Gallery");
  pass(50);
  EXPECT_FALSE(StampManager::state().isOver) << "who hasn't seen the stamp sees it in the next one";
}

}  // namespace
}  // namespace morva
