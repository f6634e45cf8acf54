/*
 * Shows a small figure made in memory and checks which frame of its motion appears, and when it is
 * drawn. The clock is stopped, so time passes only by what a test gives to stepFrame, or by the
 * playing time that it sets itself. To see whether and how the figure is drawn, tests fill a
 * DrawList through a chosen view and hand it to a device that records. Fog depends on a shared
 * setting, which its test switches on and off again.
 */
#include "gfx/figure/behaviour.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/draw/camera.h"
#include "engine/draw/empty_device.h"
#include "engine/draw/texture.h"
#include "gfx/display_rules.h"
#include "gfx/figure/container.h"
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/picture.h"

namespace morva {
namespace {

// A red square that stands on the ground, with two actions: it stands, and it rises within a
// second.
Figure square(uint8 attribute = 0) {
  sample::FigureModel model;
  model.bones = {{}};
  model.vertices = {{{-1, 0, 0}}, {{1, 0, 0}}, {{-1, 2, 0}}, {{1, 2, 0}}};
  model.faces = {
      {{{{0}, {1}, {2}}}, attribute},
      {{{{1}, {3}, {2}}}, attribute},
  };
  sample::FigureMotion motion{.bones = 1, .actions = {{.frames = 10}, {.frames = 30}}};
  // The rise goes from 0 to 30 units in 30 frames, so the height equals the frame number.
  motion.actions[1].bones[0] = {
      {0, {}, {}},
      {30, {}, {0, 30, 0}},
  };
  return readFigureFile(sample::writeFigureFile(
      sample::writeBitmap(sample::Picture(4, 4, Color{1, 0, 0})),
      sample::writeMbac(model, Figure::kUnits), sample::writeMtra(motion, Figure::kUnits)));
}

class MCBehaviourTest : public testing::Test {
 protected:
  void SetUp() override { clock().stop(); }
  // The figure must have a form, since without one no object is made and there would be nothing to
  // search.
  MCBehaviour& show(Figure figure) {
    auto object = MCBehaviour::CreateBehaviourObject("figure", std::move(figure), nullptr);
    return *object->find<MCBehaviour>();
  }
};

TEST_F(MCBehaviourTest, startsAtTheFirstFrameAndRepeats) {
  auto& figure = show(square());
  // An index past the last action is brought back to the last, here 1.
  figure.m_animIndex = 7;  // there are two
  stepFrame(.5);
  EXPECT_EQ(figure.shownFrame(), 0);
  EXPECT_EQ(figure.m_animIndex, 1);
  // A step shows the frame that the steps before it have reached, at 30 frames a second. The first
  // shows 0, this one .5 * 30 = 15, and the next 1.25 * 30 = 37.5, which is 7.5 after the repeat
  // at 30.
  stepFrame(.75);
  EXPECT_FLOAT_EQ(figure.shownFrame(), 15);
  stepFrame(.1);
  EXPECT_NEAR(figure.shownFrame(), 7.5, 1e-3);
}

TEST_F(MCBehaviourTest, leavesTheTimeToItsOwner) {
  auto& figure = show(square());
  // The three seconds that pass below don't count: the frame remains .25 * 10 = 2.5.
  figure.m_autoAnim = false;
  figure.m_animFrameRate = 10;
  figure.m_animPlayingTime = .25f;
  for (int i = 0; i < 3; ++i) stepFrame(1);
  EXPECT_FLOAT_EQ(figure.shownFrame(), 2.5f);
}

// A copy has to get along without having been set up by CreateBehaviourObject; it is stepped once
// before it is drawn.
TEST_F(MCBehaviourTest, showsInCopiesOfItsObjectToo) {
  auto& copy = instantiate(show(square()).object());
  stepFrame();
  DrawList list;
  list.begin({.projection = Matrix4::orthographic(-9, 9, -9, 9, -9, 9)}, true);
  EXPECT_NO_THROW(copy.find<MCBehaviour>()->draw(list));
}

TEST_F(MCBehaviourTest, isSeenWhereItsMotionTakesIt) {
  struct Recorder : EmptyDevice {
    int drawn = 0;
    Recorder() : EmptyDevice(8, 8) {}
    void draw(const DrawItem&) override { ++drawn; }
  };
  auto& figure = show(square());
  figure.m_animIndex = 1, figure.m_autoAnim = false;
  // Tells whether the figure is drawn in a view that reaches 2 units up and down from the height.
  // The frame is stepped after the time is set, so that the pose is the new one.
  auto seenAt = [&](float height, float seconds) {
    figure.m_animPlayingTime = seconds;
    stepFrame();
    DrawList list;
    list.begin({.projection = Matrix4::orthographic(-2, 2, height - 2, height + 2, -9, 9)}, true);
    figure.draw(list);
    Recorder recorder;
    list.draw(recorder);
    return recorder.drawn > 0;
  };
  EXPECT_TRUE(seenAt(1, 0));
  EXPECT_FALSE(seenAt(20, 0));
  // After .65 seconds the figure is at frame 19.5 and spans 19.5 to 21.5, within the view from 18
  // to 22 and far above the one from -1 to 3.
  EXPECT_TRUE(seenAt(20, .65f));
  EXPECT_FALSE(seenAt(1, .65f));
  // From here on the figure is left out where only its motion has taken it.
  figure.SetUpdateWhenOffScreen(false);
  EXPECT_FALSE(seenAt(20, .65f));
}

TEST_F(MCBehaviourTest, glowsInTheDarkOnlyUntilThePlayerIsBlinded) {
  struct Recorder : EmptyDevice {
    bool isInFog = false;
    Recorder() : EmptyDevice(8, 8) {}
    void draw(const DrawItem& item) override { isInFog = item.material->fog; }
  };
  auto& glow = show(square());
  glow.SetRenderType(RenderType::OTHER_PLAYER_ADDPARTS);
  // The round in the middle also proves that the figure is drawn at all, since the recorder starts
  // with false. The last one puts the shared setting back.
  for (bool isBlinded : {false, true, false}) {
    d4dConfig().forceApplyFog = isBlinded;
    stepFrame();
    DrawList list;
    list.begin({.projection = Matrix4::orthographic(-9, 9, -9, 9, -9, 9)}, true);
    glow.draw(list);
    Recorder recorder;
    list.draw(recorder);
    EXPECT_EQ(recorder.isInFog, isBlinded);
  }
}

TEST_F(MCBehaviourTest, isNoneWithoutAForm) {
  EXPECT_FALSE(MCBehaviour::CreateBehaviourObject("figure", {}, nullptr));
}

}  // namespace
}  // namespace morva
