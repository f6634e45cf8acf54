/*
 * Plays effects from a small archive written for the test and checks where their figures are, how
 * visible they are and when they end. Time moves only through pass() and frames(), so each
 * expectation belongs to an exact moment after the effect was added. The fixture's manager does
 * the work, whether a test calls it directly or goes through AddEffect and AddSkillEffect. People
 * are looked up through callbacks that know a single figure, which tests move, hide or destroy to
 * see how effects react.
 */
#include "characters/avatar.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/effects/skill_effect.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/effects/glow.h"
#include "state/customer.h"
#include "state/position.h"
#include "tests/foundation/frames.h"
#include "world/people.h"

namespace morva {
namespace {

struct EffectsTest : Frames {
  EffectsTest() {
    settings().set("ZIP_PASSWORD", "key");
    auto glow = [](int frames) {
      // The number of frames sets how long an effect lasts, 100 ms for each step between two
      // frames: 8 frames give 700 ms, 11 give 1000 ms.
      return sample::glowingFigure({1, 1, 1}, frames, {{{.keys = {{}}}}});
    };
    // Must be written with the password set above, since the effects are loaded from it by file
    // name.
    sample::writeArchive(dataFolder().root() / "effect.zip",
                         {
                             {"effect_1.d4d", glow(8)},
                             {"effect_2.d4d", glow(11)},
                             {"effect_7.d4d", glow(4)},
                             {"effect_28.d4d", glow(4)},
                             {"effect_7492.d4d", glow(4)},
                         },
                         "key");
    manager = SceneObject::create("manager").add<EffectManager>();
    who = ModelFactory::Instantiate<Objectmbac>();
    who->m_position = {5, 0, 5};
    // Uuid 7 is found both as neighbour and as monster; any other uuid gives null, as for somebody
    // who has left.
    people().neighbour =
        people().monster = [this](int32 uuid) { return uuid == 7 ? who : Ref<Object3D>(); };
  }
  // The first figure in use, which includes one still waiting for its delay and so not yet active.
  // Tests let earlier effects end or dispose of them first, so that this finds the one they mean.
  Objectmbac& model() {
    for (auto& each : manager->effectTree().allBelow<Objectmbac>(true))
      if (each->ActiveInstance) return *each;
    throw std::runtime_error("no effect");
  }
  // Steps of 10 ms; a remainder below that is dropped.
  void pass(int milliseconds) { frames(milliseconds / 10, .01); }

  Ref<EffectManager> manager;
  Ref<Object3D> who;
};

TEST_F(EffectsTest, waitLiveAndLeaveTheirModelsToTheNext) {
  // The result is the effect's own length, without the delay: it shows from 500 ms and is over by
  // 1200 ms, before the 1230 ms passed below.
  EXPECT_EQ(AddEffect({.id = 1, .delay = 500}), 700);
  pass(490);
  EXPECT_FALSE(model().object().active());
  Ref<Objectmbac> first = model();
  pass(20);
  EXPECT_TRUE(model().object().active());
  pass(720);
  EXPECT_EQ(manager->count(), 0);
  AddEffect({.id = 1});
  EXPECT_EQ(first, Ref(model()));
  EXPECT_EQ(AddEffect({.id = 99}), 0);
  EXPECT_EQ(manager->count(), 1) << "one without a figure shows nothing";
}

TEST_F(EffectsTest, travelFollowAndTurn) {
  AddEffect({.id = 2,
             .from = Vector3{10, 0, 0},
             .to = Vector3{0, 0, 0},
             .place = EFFECT_USER_TO_TARGET,
             .turn = EFFECT_TO_TARGET});
  pass(500);
  // Halfway through its 1000 ms, so halfway from 10 to 0.
  EXPECT_FLOAT_EQ(model().m_position.x, 5);
  EXPECT_FLOAT_EQ(model().m_rotation.y, -90);
  // Brings the first effect past its end at 1000 ms, so that model() finds the next one.
  pass(520);
  AddEffect({.id = 1, .place = EFFECT_FOLLOWS, .follow = who, .growth = 2});
  who->m_position = {1, 2, 3};
  pass(100);
  EXPECT_EQ(model().m_position, (Vector3{1, 2, 3}));
  // Growth is per second: 1 + 2 * 0.1 = 1.2 after 100 ms.
  EXPECT_NEAR(model().m_scale.x, 1.2f, 1e-4);
}

TEST_F(EffectsTest, anAuraStaysUntilItIsToldToGo) {
  AddEffect(
      {.id = 2, .place = EFFECT_FOLLOWS, .follow = who, .kind = EFFECT_TYPE_FLAG_AURA, .owner = 7});
  // Five times the figure's own length, which would have ended an ordinary effect.
  pass(5000);
  EXPECT_EQ(manager->count(), 1);
  manager->DeleteAuraEffect(7);
  pass(250);
  // Told to go, it continues from the middle of its 1000 ms. After 250 ms a quarter is left, and
  // 255 / 4 is about 64; another 300 ms take it past the end.
  EXPECT_NEAR(model().getAlpha(), 64, 3) << "from its half on";
  pass(300);
  EXPECT_EQ(manager->count(), 0);
}

TEST_F(EffectsTest, anAuraComesAlongToAnotherArea) {
  AddEffect(
      {.id = 2, .place = EFFECT_FOLLOWS, .follow = who, .kind = EFFECT_TYPE_FLAG_AURA, .owner = 7});
  const Ref<Objectmbac> light = model();
  // The aura must keep its figure although the cache is emptied, and the effect added next must
  // not be given the same one.
  ModelFactory::Instance()->ClearCache();
  AddEffect({.id = 1});
  pass(1000);
  EXPECT_EQ(light->getFileName(), "effect_2.d4d") << "nobody else has taken it";
  for (const bool isSeen : {true, false, true}) {
    who->SetVisibility(isSeen);
    pass(20);
    EXPECT_EQ(light->McModel && light->GetVisibility(), isSeen);
  }
  destroyNow(Ref(who->object()));
  pass(20);
  EXPECT_FALSE(light->GetVisibility()) << "its bearer is elsewhere";
}

TEST_F(EffectsTest, aCompanionIsSeenOnlyWithItsOwner) {
  const auto& owner = ModelFactory::Instantiate<Morva_Avatar>();
  manager->AddGomaModelDrawList(7);
  for (const bool isOwnerSeen : {true, true, false, true}) {
    // Drawing has to be asked for anew each frame: a frame without the call hides the companion,
    // and the next call shows it again without another AddGomaModelDrawList.
    if (isOwnerSeen) manager->DrawGomaModel(7, owner, {}, {});
    frames(1, .016);
    EXPECT_EQ(model().object().active(), isOwnerSeen);
  }
}

TEST_F(EffectsTest, whatLiesOnTheGroundTakesTurnsAndGoesWithItsOwner) {
  customer().loginAvatarUuid = 1;
  for (float x : {1.f, 2.f})
    manager->AddPositionBuffEffect(
        {.id = 1, .at = {x, 0, 0}, .owner = 1, .skill = 7383, .serial = 3, .seconds = 9});
  frames(1, .016);
  EXPECT_EQ(model().getAlpha(), 9) << "it fades in";
  // Both share owner, skill and serial, so each call hands out the next place and then starts
  // over: 1, 2, 1.
  for (float x : {1, 2, 1}) EXPECT_EQ(manager->GetPositionBuffPositionLast(1, 7383, 3)->x, x);
  manager->DeletePositionBuffEffect(1, 7383, 3, true);
  pass(20);
  EXPECT_FALSE(manager->GetPositionBuffPosition(1, 7383, 3));
  people().isPartyMember = [](int32 uuid) { return uuid != 2; };
  // Owner 3 is both in the party and known nearby; 4 is in the party but has no position, and 2 is
  // not in the party.
  customer().part<Neighbours>().SetPosition({.uuid = 3});
  for (int32 owner : {2, 3, 4})
    manager->AddPositionBuffEffect({.id = 1, .owner = owner, .skill = 7383, .seconds = 9});
  // Far less than the 9 seconds given, so what is gone by now was dropped because of its owner,
  // not its age.
  pass(800);
  EXPECT_EQ(manager->getPositionBuffNum(2), 0) << "a stranger's";
  EXPECT_EQ(manager->getPositionBuffNum(3), 1) << "a friend's";
  EXPECT_EQ(manager->getPositionBuffNum(4), 0) << "a friend's who has gone";
}

TEST_F(EffectsTest, skillsDifferFromTheirData) {
  // The archive holds effect_7 too, so getting effect_28 shows that the skill replaced the id it
  // was given.
  AddSkillEffect({.skill = 7075, .level = 6, .id = 7, .place = EFFECT_AT_TARGET});
  EXPECT_EQ(model().getFileName(), "effect_28.d4d");
  manager->Dispose();
  AddSkillEffect({.skill = 7000,
                  .id = 1,
                  .place = EFFECT_AT_USER,
                  .invoking = 5,
                  .from = Vector3{1, 0, 0},
                  .to = Vector3{2, 0, 0}});
  EXPECT_EQ(model().m_position.x, 2) << "it comes from the target";
  manager->Dispose();
  AddSkillEffect({.skill = 7505, .id = 1, .from = who, .to = who});
  pass(20);
  EXPECT_EQ(model().m_position, who->m_position) << "there is nobody to follow";
  manager->Dispose();
  // No figure of its own is asked for here: the skill makes the target itself half transparent,
  // 255 to 127, once the 300 ms delay is over.
  AddSkillEffect({.skill = 7084, .target = 7, .delay = 300});
  pass(290);
  EXPECT_EQ(who->getAlpha(), 255);
  pass(20);
  EXPECT_EQ(who->getAlpha(), 127);
}

TEST_F(EffectsTest, laterOnesBeginWhereTheirTargetIsThen) {
  manager->setWaitEffectList(1, 1, 7, 100);
  manager->setWaitEffectList(1, 1, 8, 100);  // who will be gone
  pass(50);
  // Moved after the request but before its 100 ms are up; the effect must start at the new place,
  // not at the one held when it was asked for.
  who->m_position = {9, 0, 9};
  pass(70);
  // Uuid 8 resolves to nobody when its turn comes, so just the effect on 7 is started.
  ASSERT_EQ(manager->count(), 1);
  EXPECT_EQ(model().m_position, (Vector3{9, 0, 9}));
}

}  // namespace
}  // namespace morva
