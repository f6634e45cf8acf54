/*
 * Exercises what scripts control: props in the field, their motions and moves, the page of spoken
 * lines and the fog. The fixture writes a small archive with two glowing figures and a plain box,
 * and a manager that owns the props loads from it. Tests address a prop by its set number, let
 * frames pass in steps of 20 ms and look the prop up again, since it may have been replaced or
 * removed meanwhile.
 */
#include "battle/script_figure.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_log.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/builder.h"
#include "sampleworld/models/effects/glow.h"
#include "state/settings/feature_config.h"
#include "tests/engine/ui/screen.h"
#include "ui/log/text_log.h"
#include "ui/ui_resources_loader.h"
#include "world/area/fog.h"
#include "world/people.h"
#include "world/surroundings.h"

namespace morva {
namespace {

struct ScriptObjects : testing::Test {
  ScriptObjects() {
    settings().set("ZIP_PASSWORD", "key");
    const std::vector<sample::Light> light{{.keys = {{}}}};
    const auto figure = sample::glowingFigure({1, 1, 1}, 11, {light, light, light});
    sample::Builder builder;
    builder.box({-1, 0, -1}, {1, 1, 1});
    // Both figures have the same content under different names, so a test can tell whether the
    // name alone makes another prop.
    sample::writeArchive(dataFolder().root() / "field.zip",
                         {
                             {"a.d4d", figure},
                             {"b.d4d", figure},
                             {"box.d4d", sample::writeScene(builder.model())},
                         },
                         "key");
    props = SceneObject::create("props").add<ScriptEffectManager>();
  }
  // The cast is unchecked, so the file must be one of the figures; for the box isFigure() is
  // false.
  ScriptFigure& place(int32 setNo, const char* file = "a.d4d", Vector3 at = {}) {
    props->addEffect("field.zip", file, at, 0, setNo);
    return static_cast<ScriptFigure&>(props->findEffectBySetNo(setNo)->getEffect());
  }
  static void pass(int milliseconds) {
    for (int i = 0; i < milliseconds / 20; ++i) stepFrame(.02);
  }

  Screen screen;
  Ref<ScriptEffectManager> props;
};

TEST_F(ScriptObjects, moveWhereTheyStandAndGiveWayToOthers) {
  Ref<ScriptFigure> first = place(7);
  // The same number and file move the figure that is there instead of loading another.
  EXPECT_EQ(first, Ref(place(7, "a.d4d", {3, 0, 0})));
  EXPECT_EQ(first->m_position.x, 3);
  // Another file under the same number takes the place, and the old figure is switched off.
  EXPECT_NE(first, Ref(place(7, "b.d4d")));
  EXPECT_FALSE(first->ActiveInstance);
  props->addEffect("field.zip", "box.d4d", {}, 0, 7);
  EXPECT_FALSE(props->findEffectBySetNo(7)->isFigure());
  // The box exists and still counts as nothing: the number covers figures alone.
  EXPECT_EQ(props->getNumberOfEffect(), 0);
  auto& monster = ModelFactory::Instantiate<Objectmbac>();
  props->addEffectSynchroMonster("field.zip", "a.d4d", monster, 0, 7, 2);
  // The monster's prop shares set number 7 and is told apart by its second number, 2. A search by
  // set number alone still yields the box.
  EXPECT_TRUE(props->findEffectByData(7, 2));
  EXPECT_FALSE(props->findEffectBySetNo(7)->isFigure()) << "scripts don't see what monsters have";
  props->clearEffect();
  EXPECT_FALSE(props->findEffectBySetNo(7));
}

TEST_F(ScriptObjects, leaveTheAreasOwnAloneWhenAMonsterIsGivenOne) {
  place(7, "a.d4d", {3, 0, 0});
  auto& monster = ModelFactory::Instantiate<Objectmbac>();
  // The second file is the one that the area's own prop uses. A match by file and set number alone
  // would take that prop for the monster's.
  for (const char* file : {"b.d4d", "a.d4d"}) {
    props->addEffect2("field.zip", file, monster, 5, 7, 2);
    ASSERT_TRUE(props->findEffectByData(7, 2));
    EXPECT_EQ(props->findEffectByData(7, 2)->fileName, file);
    EXPECT_TRUE(props->findEffectBySetNo(7));
  }
}

TEST_F(ScriptObjects, endTheirMotionsInManyWays) {
  featureConfig().isUseEffectMotionRewind = 1;
  // The first time serves only as yes or no: whether the prop has ceased to be alive after its
  // motion. The second is how long it may take to vanish after that, with 200 ms to spare:
  // FADES_MOVING is gone by 1160 + 1200 + 200 = 2560 ms.
  const struct {
    int32 end;
    int32 afterMotion, afterAll;  // milliseconds until it is gone; 0: it stays
    int32 motion;                 // that it shows after the first one
  } cases[] = {
      {ScriptFigure::TO_DEFAULT, 0, 0, 2},
      {ScriptFigure::LOOPS, 0, 0, 1},
      {ScriptFigure::HOLDS, 0, 0, 1},
      {ScriptFigure::HOLDS_ITS_START, 0, 0, 1},
      {ScriptFigure::LIES_THEN_FADES, 1, 2700, 1},
      {ScriptFigure::FADES_MOVING, 1, 1200, 2},
      {ScriptFigure::VANISHES, 1, 0, 1},
  };
  for (auto& at : cases) {
    auto& figure = place(3);
    figure.playMotion(1, at.end);
    pass(1160);
    auto* object = props->findEffectBySetNo(3);
    // Gone together with its motion, so there is nothing left to ask or to clear.
    if (at.end == ScriptFigure::VANISHES) {
      EXPECT_FALSE(object);
      continue;
    }
    ASSERT_TRUE(object) << at.end;
    EXPECT_EQ(figure.getAnimIndex(), at.motion) << at.end;
    EXPECT_EQ(object->isAlive(), !at.afterMotion) << at.end;
    pass(at.afterAll + 200);
    EXPECT_EQ(bool(props->findEffectBySetNo(3)), !at.afterMotion) << at.end;
    // Otherwise place(3) would hand the next case this same figure, with its motion already ended.
    props->clearEffect();
  }
}

TEST_F(ScriptObjects, holdTheMotionsFirstFrameWhenPlayedBackToIt) {
  featureConfig().isUseEffectMotionRewind = 1;
  auto& figure = place(3);
  auto* object = props->findEffectBySetNo(3);
  object->setAnimation(1, ScriptFigure::HOLDS);
  // The playback runs backwards from 60. After 200 ms it has come to about 30; 400 more would lead
  // below zero, where it has to stop.
  object->setObjectMaxFrame(0);
  object->setTotal(60);
  object->setStartAnimTime(60);
  object->setAnimDirection(-1);
  pass(200);
  EXPECT_NEAR(figure.m_animeTime, 30, 1);
  pass(400);
  EXPECT_EQ(figure.m_animeTime, 0);
}

TEST_F(ScriptObjects, walkRiseSkipAndFade) {
  // The ground is as high as x, so a walk along x shows in y whether the height is followed.
  surroundings().groundHeight = [](float x, float) { return x; };
  place(1);
  auto* object = props->findEffectBySetNo(1);
  Vector3& at = object->getEffect().m_position;
  object->setEffectMove(2, 0, .2f, 0);  // within a second
  pass(500);
  EXPECT_NEAR(at.x, 1, .05f);
  EXPECT_EQ(at.y, at.x) << "it follows the ground";
  object->Skip();
  // Skipping goes straight to the goal, and takes the height of the ground there.
  EXPECT_EQ(at, (Vector3{2, 2, 0}));
  object->setObjectHight(3, 0);
  // The height is added to the ground's: 2 + 3.
  EXPECT_EQ(at.y, 5) << "no steps are at once";
  object->setObjectHight(0, 4);
  // Four steps bring it down; the fifth must not carry it any lower.
  for (int i = 0; i < 5; ++i) props->UpdateScriptMove(1);
  EXPECT_EQ(at.y, 2);
  props->deleteEffect(1);
  // A deleted prop fades first and can still be found after a second; 300 ms later it is gone.
  pass(1000);
  EXPECT_TRUE(props->findEffectBySetNo(1));
  pass(300);
  EXPECT_FALSE(props->findEffectBySetNo(1));
}

TEST_F(ScriptObjects, speakPageByPage) {
  auto& window = *UIResourcesLoader::create("UI_ScriptLog")->findBelow<ScriptLog>();
  stepFrame();
  EXPECT_FALSE(window.isDisplay());
  // A dot closes each line, so an empty line shows as a dot alone.
  auto shown = [&] {
    std::string all;
    for (int i = 1; i <= 4; ++i)
      all += *window.object().below(fmt::format("line{}", i))->find<Label>()->text + ".";
    return all;
  };
  for (auto* line : {"a", "b", "c", "d", "e"}) window.SetLog(MSG_NPC, line);
  // The page holds four lines. The fifth starts again at the top and leaves the other three
  // standing.
  EXPECT_EQ(shown(), "e.b.c.d.");
  window.SetNpcMsg("c");  // said a moment ago
  EXPECT_EQ(textLog().GetNpcLogList().size(), 5);
  window.forceDraw = true;
  window.clearDrawLog();
  // Under forceDraw the clearing is put off: the old lines stay until the next one comes, which
  // then starts an empty page.
  EXPECT_EQ(shown(), "e.b.c.d.");
  window.SetLog(MSG_SYSTEM, "f");
  EXPECT_EQ(shown(), "f....");
  window.setNextMode();
  // The button needs a frame before its corners are asked for.
  stepFrame();
  auto corners = rectOf(*window.object().below("next")).corners();
  screen.tap((corners[0] + corners[2]) / 2);
  EXPECT_EQ(window.getPushedButton(), ScriptLog::NEXT);
  // Asking takes the press away, so one tap counts once.
  EXPECT_EQ(window.getPushedButton(), ScriptLog::NONE);
}

TEST(Fog, isWhatScriptsAndSkillsMakeOfIt) {
  FogConfig config{.areas = {{.group = 2500,
                              .changesBackground = true,
                              .near = 1,
                              .far = 2,
                              .color = {.9f, 0, 0, 1}}},
                   .scripts = {{"sc_2500.bin", {1, 2, 3, 4, 5, 6}, {6, 5, 4, 3, 2, 1}}}};
  AreaAir air{.fogNear = 10};
  // Area 2515 belongs to group 2500, while 2600 does not. Since the entry changes the background,
  // its red goes to back, and the fog keeps its own near distance and colour.
  EXPECT_TRUE(config.CheckAreaFogParams(2515, air));
  EXPECT_EQ(std::tuple(air.fogNear, air.fog.r, air.back.r), std::tuple(10, 0, .9f));
  EXPECT_FALSE(config.CheckAreaFogParams(2600, air));
  FogConfig::Operands operands{1, 2, 3, 4, 5, 6};
  EXPECT_TRUE(config.CheckScriptFogParams("sc_2500.bin", operands));
  EXPECT_EQ(operands[0], 6);
  // The first call has overwritten the operands, so they no longer match the entry.
  EXPECT_FALSE(config.CheckScriptFogParams("sc_2500.bin", operands));

  FogEffect darkness{.speed = -.5f, .acceleration = .2f};
  darkness.updateFog(990);
  // Together 1000 ms: the speed grows by .2 away from zero, from -.5 to -.7.
  darkness.updateFog(10);
  EXPECT_FLOAT_EQ(darkness.speed, -.7f) << "it grows in its direction";
}

}  // namespace
}  // namespace morva
