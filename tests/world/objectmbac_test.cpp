/*
 * Checks how an Objectmbac loads a figure, runs through its actions, and is hidden, faded and
 * reused. The fixture packs one figure twice, as a single file and as three separate ones, and
 * most tests begin with load(), which picks action 1. update() and islupdate() advance
 * m_animeTime, while the model shows the matching pose only after a frame has run. Visibility and
 * fading are kept by the mob itself, so they can be asked for before a model is there.
 */
#include "world/objectmbac.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/picture.h"

namespace morva {
namespace {

struct ObjectmbacTest : testing::Test {
  ObjectmbacTest() {
    clock().stop();
    settings().set("ZIP_PASSWORD", "key");
    sample::FigureModel model;
    model.bones = {{}};
    model.vertices = {{{0, 0, 0}}, {{1, 0, 0}}, {{0, 1, 0}}};
    model.faces = {{{{{0}, {1}, {2}}}}};
    sample::FigureMotion motion{.bones = 1};
    // The lengths differ so that a returned frame count tells which action was chosen: 20 means
    // action 1, 8 means action 0.
    for (int frames : {8, 20, 10}) motion.actions.push_back({.frames = frames});
    auto mbac = sample::writeMbac(model, 64), mtra = sample::writeMtra(motion, 64),
         bmp = sample::writeBitmap(sample::Picture(1, 1, {1, 1, 1}));
    sample::Entries files{{"a.d4d", sample::writeFigureFile(bmp, mbac, mtra)}};
    files["a.mbac"] = mbac, files["a.bmp"] = bmp, files["a.mtra"] = mtra;
    sample::writeArchive(dataFolder().root() / "mob.zip", files, "key");
    mob.initialize();
  }
  int32 load() { return mob.loadD4DMBACZip("mob.zip", "a.d4d", 1, 15, nullptr); }
  float shown() {
    // The frame brings the pose up to date with the mob's time; it does not advance m_animeTime.
    stepFrame(.1);
    return mob.McModel->shownFrame();
  }

  Objectmbac& mob = ModelFactory::Instantiate<Objectmbac>();
};

TEST_F(ObjectmbacTest, showsAFileOrAFigureOfThreeFiles) {
  EXPECT_EQ(mob.loadD4DMBACZip("mob.zip", "b.d4d", 0, 15, nullptr), 1);
  EXPECT_EQ(load(), 20);
  auto before = mob.McModel;
  // Changing the colour between the loads must not lead to a new model.
  before->SetBaseColor({1, 0, 0});
  EXPECT_EQ(load(), 20);
  EXPECT_EQ(mob.McModel, before) << "the same files show the same model";
  EXPECT_EQ(mob.loadMbackBmpMtraZip("mob.zip", "a.mbac", "a.bmp", "a.mtra", nullptr), 8);
  EXPECT_EQ(mob.Clone().McModel->GetFigure().shape, mob.McModel->GetFigure().shape);
}

TEST_F(ObjectmbacTest, repeatsAnAction) {
  load();
  mob.setAnimIndex(1);
  // Time counts 15 units to a frame, the number given to load(), so 20 frames last 300 and time
  // 285 is frame 19.
  EXPECT_EQ(mob.m_maxFrame, 300);
  mob.setTotal(285);
  EXPECT_NEAR(shown(), 19, 1e-3);
  mob.update();
  mob.update();
  // The time runs on past the end and only the pose wraps: 315 - 300 = 15 units, which is frame 1.
  EXPECT_EQ(mob.m_animeTime, 315);
  EXPECT_NEAR(shown(), 1, 1e-3);
  // With this flag the time is held at 300 instead of reaching 330, and 300 must not wrap to frame
  // 0.
  mob.m_framemaxFlag = true;
  mob.update();
  EXPECT_EQ(mob.m_animeTime, 300);
  EXPECT_NEAR(shown(), 19, 1e-3) << "its last frame, not its first again";
}

TEST_F(ObjectmbacTest, goesOnAfterAnActionThatIsPlayedOnce) {
  load();
  mob.setAnimIndex(1);
  mob.m_repeatFlag = Objectmbac::ONCE;
  mob.m_animeTime = 300;
  mob.update();
  EXPECT_EQ(mob.getAnimIndex(), 2);
  EXPECT_EQ(mob.m_animeTime, 0);
  EXPECT_EQ(mob.m_repeatFlag, Objectmbac::REPEAT);
  // There are only three actions, so index 5 falls back to action 0. The length stays 150, the 10
  // * 15 of action 2.
  mob.setAnimIndex(5);
  EXPECT_EQ(mob.getAnimIndex(), 0);
  EXPECT_EQ(mob.m_repeatFlag, Objectmbac::REPEAT_FIRST_ACTION);
  EXPECT_EQ(mob.m_maxFrame, 150);
}

TEST_F(ObjectmbacTest, stopsOnTheIslandAtEitherEnd) {
  load();
  mob.setAnimIndex(1);
  mob.m_repeatFlag = Objectmbac::ONCE;
  mob.m_animeTime = 295;
  mob.islupdate();
  EXPECT_EQ(mob.m_animeTime, 300);
  // Going backwards, 300 - 400 is held at 0, just as the step from 295 was held at 300.
  mob.m_animeSpeed = -400;
  mob.islupdate();
  EXPECT_EQ(mob.m_animeTime, 0);
}

TEST_F(ObjectmbacTest, isPutAsideWhenItIsUsedAgain) {
  mob.IsUseObjectPoolObject = true;
  mob.Dispose();
  // A pooled mob outlives Dispose(): it is switched off and moved far away, so it can still be
  // read here.
  stepFrame();
  EXPECT_FALSE(mob.ActiveInstance);
  EXPECT_FALSE(mob.object().active());
  EXPECT_EQ(mob.object().position(), (Vector3{-10000, 10000, 10000}));
}

TEST_F(ObjectmbacTest, showsAgainThoughItWasHiddenBefore) {
  load();
  mob.SetVisibility(false);
  mob.IsUseObjectPoolObject = true;
  mob.Dispose();
  // Nothing here calls SetVisibility(true), so initialize() and load() must undo the hiding left
  // from the earlier use.
  mob.initialize();
  load();
  EXPECT_TRUE(mob.GetVisibility());
  EXPECT_TRUE(mob.McModel->object().active());
}

TEST_F(ObjectmbacTest, staysHiddenWhenItsModelComesLater) {
  mob.SetVisibility(false);
  load();
  EXPECT_FALSE(mob.McModel->object().active());
  mob.SetVisibility(true);
  EXPECT_TRUE(mob.McModel->object().active());
}

TEST_F(ObjectmbacTest, fadesInOnceItHasAModel) {
  auto fade = mob.SetAlphaAsync(true, {});
  // This second passes without a model and must not count towards the fade. After load() the fade
  // is still running at 0.4 s and done by 0.6 s.
  stepFrame(1);
  load();
  for (int i = 0; i < 5; ++i) {
    EXPECT_FALSE(fade.done());
    stepFrame(.1);
  }
  stepFrame(.1);
  EXPECT_TRUE(fade.done());
}

}  // namespace
}  // namespace morva
