/*
 * Loads a one-triangle model from an archive and checks how an ObjectD4D shows, plays, moves and
 * turns. The fixture stops the clock, writes the archive and initializes the object; tests that
 * need a model then call load(). Playing and rising advance with each call, while moveTo() goes by
 * the clock, which its test moves by hand.
 */
#include "world/object_d4d.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/scene_file.h"
#include "state/settings/feature_config.h"
#include "world/surroundings.h"

namespace morva {
namespace {

struct ObjectD4DTest : testing::Test {
  ObjectD4DTest() {
    clock().stop();
    sample::SceneModel model{.pictures = {sample::Picture(1, 1, {1, 1, 1, 1})}};
    auto& mesh = model.meshes.emplace_back();
    mesh.vertices = {{{0, 0, 0}}, {{1, 0, 0}}, {{0, 1, 0}}};
    mesh.triangles = {0, 1, 2};
    settings().set("ZIP_PASSWORD", "key");
    // The password has to match the ZIP_PASSWORD setting above, and the archive has to exist
    // before a test calls load().
    sample::writeArchive(dataFolder().root() / "effect.zip", {{"a.d4d", sample::writeScene(model)}},
                         "key");
    thing.initialize();
  }
  int32 load() { return thing.loadZip("effect.zip", "a.d4d", &SceneObject::create("Field")); }

  ObjectD4D& thing = ModelFactory::Instantiate<ObjectD4D>();
};

TEST_F(ObjectD4DTest, showsAFileOfAnArchive) {
  // A name that the archive lacks gives 1, where success gives 0.
  EXPECT_EQ(thing.loadZip("effect.zip", "b.d4d", nullptr), 1);
  ASSERT_EQ(load(), 0);
  EXPECT_TRUE(thing.m3GModel && thing.GetVisible());
  EXPECT_EQ(thing.object().parent()->name(), "Field");
  thing.SetRenderType(RenderType::EFFECT);
  // The 5 is an offset within the render type: EFFECT starts at 16000, which makes 16005.
  thing.AddRenderQueue(5);
  EXPECT_EQ(thing.m3GModel->renderQueue(), 16005);

  auto& copy = thing.Clone();
  EXPECT_EQ(copy.m3GModel->GetWorld(), thing.m3GModel->GetWorld());
  thing.Dispose();
  runFrame();
  EXPECT_TRUE(copy.GetVisible());
}

TEST_F(ObjectD4DTest, playsUpToItsStopFromEitherSide) {
  load();
  // With rewinding on, direction -1 counts down: 130, 110, then 90 is held at 100. With it off, -1
  // still counts up: 80, 95, then 110 is held at 100. A start already past the stop, such as 120
  // going up, stays where it is.
  struct {
    bool rewinds;
    int32 direction, from, step;
    std::vector<int32> times;
  } cases[] = {
      {false, 1, 90, 15, {100, 100}},       {false, 1, 120, 15, {120}},
      {true, -1, 130, 20, {110, 100, 100}}, {true, -1, 90, 20, {90}},
      {false, -1, 80, 15, {95, 100}},
  };
  for (auto& each : cases) {
    featureConfig().isUseEffectMotionRewind = each.rewinds;
    // The stop of 100 left by the previous case is cleared before the new start time is set, and
    // comes back only afterwards, since some starts lie beyond it.
    thing.setObjectMaxFrame(0);
    thing.m_animDirection = each.direction;
    thing.setAnimationTime(each.from);
    thing.setObjectMaxFrame(100);
    thing.m_animeSpeed = each.step;
    for (int32 time : each.times) {
      thing.update();
      EXPECT_EQ(thing.m_animeTime, time) << each.from;
      EXPECT_EQ(thing.m3GModel->animationFrames(), time);  // at half speed, 1,000 a second
    }
  }
}

TEST_F(ObjectD4DTest, movesOverTheGroundInTime) {
  surroundings().groundHeight = [](float x, float) { return x / 2; };
  thing.moveTo(10, 0, 2);
  for (int frame = 1; frame <= 12; ++frame) {
    // Ten frames of 0.05 s cover the 10 units, one each; frames 11 and 12 check that the object
    // stays there. The height follows the ground at the unmirrored x.
    clock().pass(0.05);
    clock().beginFrame();
    thing.ScriptEffectMove();
    EXPECT_NEAR(thing.m_position.x, std::min(frame, 10), 1e-3);
    EXPECT_NEAR(thing.m_position.y, std::min(frame, 10) / 2.f, 1e-3);
  }
  EXPECT_EQ(thing.m_position.x, 10);
}

TEST_F(ObjectD4DTest, risesInSteps) {
  thing.setObjectHight(3, 4);
  // Call k, counted from 0, covers k/4 of what is left: 3 * 1/4 = 0.75, then 2.25 * 2/4 = 1.125
  // makes 1.875, and call 4 covers the rest.
  for (float height : {0.f, 0.75f, 1.875f, 2.71875f, 3.f, 3.f}) {
    thing.ScriptEffectMoveSynchro(1);
    EXPECT_FLOAT_EQ(thing.m_position.y, height);
  }
}

TEST_F(ObjectD4DTest, facesWhoItShould) {
  surroundings().player = [] { return Vector3{3, 0, 0}; };
  thing.m_moveFlag = ObjectD4D::FACE_PLAYER;
  thing.update();
  EXPECT_FLOAT_EQ(thing.m_rotation.y, 90);
}

}  // namespace
}  // namespace morva
