// A skill's whole way: from the player's wish over the server's answers to what is read and felt.
#include "battle/treasure.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/localized_text.h"
#include "net/packets/growth.h"
#include "net/packets/position.h"
#include "net/requests/area_for_party.h"
#include "net/requests/skill.h"
#include "presentation/effects/effect_manager.h"
#include "sampleworld/world/status.h"
#include "skills/rules/book.h"
#include "skills/rules/costs.h"
#include "state/area.h"
#include "state/buff_position.h"
#include "state/customer.h"
#include "state/monster.h"
#include "state/skill.h"
#include "tests/in_game.h"
#include "world/area/area_manager.h"
#include "world/target.h"

namespace morva {
namespace {

// Plays as Tobin, who is logged in to the sample world, and follows skills from the wish through
// cast, server answer and delay to log, mana and effects on the ground. The fixture's constructor
// enters the game and aims at the player, so the tests start in the field. They steer the world
// with obey, tell and mishap, and then wait with until(), because answers arrive some frames
// later. Effects on the ground are counted per user in EffectManager, also across warps.
constexpr int32 kHeal = 5002;

struct SkillsInField : InGame {
  SkillsInField() {
    enter("Tobin");
    // Being in the field isn't enough: the wait goes on until the heal is in the book. Then the
    // player is made the target, so that wish() heals the player.
    until([] { return plays() && SkillManager::getSkillLvByID(kHeal) > 0; }, 20);
    target().id = customer().loginAvatarUuid;
  }
  // Waits instead of looking once, since a line appears only after the server has answered.
  static bool reads(const std::string& text) {
    return until([&] { return isLogged(text); }, 5);
  }
  // Refers to the player's live cast, so a condition inside until() sees it change from frame to
  // frame.
  static auto& cast() { return Player::Instance()->cast; }
  // Leaves a wish behind and no more; the cast begins in one of the following frames.
  static void wish() { Player::Instance()->setM_useSkill(kHeal, 1); }
};

TEST_F(SkillsInField, areCastUsedShownAndWaitedFor) {
  // With this option the log names the player by ID, which is why the expected line has ID:wae3
  // where others have Tobin.
  options().showCharaId(true);
  // Has to be read before the wish, as the last check compares against it.
  const int32 mana = Player::Instance()->status.bMP;
  wish();
  ASSERT_TRUE(until([] { return cast().delay.left > 0; }, 5));
  EXPECT_TRUE(reads("ID:wae3のHPが40回復")) << "the server's report";
  EXPECT_GT(cast().delay.left, 0);
  EXPECT_LT(Player::Instance()->status.bMP, mana) << "what it cost shows";
}

TEST_F(SkillsInField, costWhatTheMenuNames) {
  const auto& status = Player::Instance()->status;
  const auto& state = customer().part<SkillState>().state;
  std::vector<int32> skills{SKILL_DASH};
  for (const auto& skill : SkillManager::getAllSkillData())
    if (skill->isActiveSkill()) skills.push_back(skill->m_skillID);
  // Guards against an almost empty book, with which the loop would pass without having tried much.
  ASSERT_GT(skills.size(), 8u);
  for (const int32 skill : skills) {
    SCOPED_TRACE(skill);
    // The mana is filled up on the world's side for each skill and then awaited here, so that the
    // gap to maxMP is the cost of this one skill.
    world.willow.tell("Tobin", [](sample::Person& tobin) {
      tobin.mp = 255;
      sample::tellHpMp(tobin);
    });
    ASSERT_TRUE(until([&] { return status.bMP == status.maxMP; }, 1));
    // Sent straight to the server, past the player's own cast, so neither cast time nor delay
    // holds up the loop.
    SendSkillUse({int16(skill), 1, customer().loginAvatarUuid, SkillUsePacket::TK_Player});
    ASSERT_TRUE(until([&] { return state != SkillState::USE; }, 1));
    const int32 cost = SkillManager::getMPCost(skill, 1, /*isMenu=*/true);
    // A skill that costs more than the player can ever hold must be refused and take nothing, so
    // the gap stays 0.
    const bool suffices = cost <= status.maxMP;
    EXPECT_EQ(state, suffices ? SkillState::USE_SUCCESS : SkillState::USE_FAIL);
    EXPECT_TRUE(until([&] { return status.maxMP - status.bMP == (suffices ? cost : 0); }, 1))
        << "named are " << cost << ", left " << status.bMP << " of " << status.maxMP;
  }
}

/// The server agrees to them when it likes.
TEST_F(SkillsInField, goOnInNewClothes) {
  auto& player = *Player::Instance();
  wish();
  // Each frame is looked at: it can begin in one and end in the next.
  for (int i = 0; i < 100 && !cast().skill; ++i) runFrame();
  ASSERT_TRUE(cast().skill);
  // Gives the running cast a fresh 500 ms, so that it is still going on when the new clothes are
  // put on during the next three frames.
  cast().time.start(500);
  customer().raise(CHANGE_FLAG::EQUIP);
  frames(3);
  EXPECT_TRUE(player.IsCasting());
  EXPECT_TRUE(reads("HPが40回復"));
  // The motion of the heal has to be over before an emotion is started, which must then outlast a
  // change of clothes as well.
  ASSERT_TRUE(until([&] { return !player.getAvatar().isAttackMotion(); }, 5));

  ASSERT_TRUE(player.getAvatar().SetEmotionWithShortcutID(0));
  customer().raise(CHANGE_FLAG::EQUIP);
  frames(2);
  EXPECT_TRUE(player.getAvatar().hasEmotion());
}

TEST_F(SkillsInField, arentCastWhenTheServerRefusesTheirPreparation) {
  // The refusal hits the preparation, before the skill itself is used. The player is told, and the
  // begun cast is dropped.
  world.willow.mishap(PI_SkillPreparation, sample::Mishap::Refused);
  wish();
  EXPECT_TRUE(reads("スキルを使えませんでした。"));
  EXPECT_FALSE(cast().skill);
}

TEST_F(SkillsInField, costNoTimeWhenTheServerRefusesThem) {
  // Here the preparation succeeds and the use is refused, so cast and delay both have to be taken
  // back.
  world.willow.mishap(PI_SkillUse, sample::Mishap::Refused);
  wish();
  ASSERT_TRUE(until([] { return customer().part<SkillState>().state == SkillState::USE_FAIL; }, 5));
  EXPECT_TRUE(until([] { return !cast().skill && cast().delay.left == 0; }, .5))
      << "the next one needn't wait";
}

TEST_F(SkillsInField, tellWhatTheServerSaysUnasked) {
  // The world speaks up by itself here, without a request from the player before it.
  world.obey("poison 5");
  world.obey("message 100 7");
  EXPECT_TRUE(reads("Tobinが7")) << "a text that the world has brought, filled";
  EXPECT_TRUE(reads(getRString("format_native_poison_damage", "Tobin", 5)));
  // The expected line is built from two texts: the name of the buff is put into the sentence about
  // its end.
  world.obey("buff 85 1 7314");
  EXPECT_TRUE(reads(getRString("format_skill_buff_end_effect", getRString("buff_oath"))));
}

TEST_F(SkillsInField, lieOnTheGroundForAsLongAsTheyLast) {
  const int32 who = customer().loginAvatarUuid;
  const auto lying = [=] { return EffectManager::Instance()->getPositionBuffNum(who); };
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    tobin.part<StatusAllocationPacket>().bInt = 250;  // the party costs a lot
  });
  SendSkillUse({.skillID = SKILL_MAD_TEA_PARTY, .targetKind = SkillUsePacket::TK_None});
  EXPECT_TRUE(reads(getRString("skill_mad_tea_party")));
  EXPECT_EQ(lying(), 1);
  // Looks at the middle too, because an effect that vanished too early would still pass the last
  // check.
  frames(10 * 30);
  EXPECT_EQ(lying(), 1);
  EXPECT_TRUE(until([=] { return lying() == 0; }, 10));
}

/// The server tells it only once.
TEST_F(SkillsInField, staysForWhoIsMovedWithinTheField) {
  constexpr int32 kFritz = 2008;
  const auto isNear = [] { return bool(neighbourOf(kFritz)); };
  ASSERT_TRUE(until(isNear, 10));
  auto& effects = *EffectManager::Instance();
  const auto lying = [&] { return effects.getPositionBuffNum(customer().loginAvatarUuid); };
  effects.AddGomaModelDrawList(kFritz);
  world.obey("ground 7383 600");
  ASSERT_TRUE(until([&] { return lying() == 1; }, 5));
  const auto chest = [] { return bool(TreasureObjManager::Instance()->treasure()); };
  // The drop is put straight into the customer's state, without a monster having been beaten.
  customer().part<Treasure>().drop = MonsterTreasureDropPacketRes{PacketPosition::at(75, 23)};
  ASSERT_TRUE(until(chest, 5));
  // Waits for the start of the warp before its end. Right after the order plays() is still true,
  // so waiting for that alone would return before anything moved.
  const auto warp = [this](int32 area) {
    world.obey(fmt::format("warp {} 75 23", area));
    return until(isWarpExe, 5) && until([] { return plays(); }, 20);
  };
  // A warp to the same area must keep effect, chest and mark. The warp to 260 further down must
  // clear them.
  ASSERT_TRUE(warp(AreaManager::Instance()->getAreaID()) && until(isNear, 5));
  EXPECT_EQ(lying(), 1);
  EXPECT_TRUE(chest());
  EXPECT_TRUE(effects.IsDrawGomaModel(kFritz));
  ASSERT_TRUE(warp(260));
  EXPECT_EQ(lying(), 0);
  EXPECT_FALSE(chest());
  EXPECT_TRUE(until([&] { return !effects.IsDrawGomaModel(kFritz); }, 5));
}

/// The server tells who comes into an area what lies there.
TEST_F(SkillsInField, stayBehindWhenThePartyGoesIntoItsOwnCopyOfTheArea) {
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([] { return plays() && AreaManager::Instance()->getAreaID() == 260; }, 20));
  const auto lying = [] {
    return EffectManager::Instance()->getPositionBuffNum(customer().loginAvatarUuid);
  };
  world.obey("ground 7383 600");
  ASSERT_TRUE(until([&] { return lying() == 1; }, 5));
  result(CreatePartyOnlyArea(260, {}));
  // Checks plays() together with the kind of area, since the first alone still holds in the old
  // area.
  const auto enter = [](int32 area, bool isOwn) {
    setWarp(area, 0, 0);
    return until([=] { return plays() && AreaManager::Instance()->isPartyOnlyArea() == isOwn; },
                 20);
  };
  ASSERT_TRUE(enter(AreaManager::PARTY_ONLY_AREA_ID, true));
  EXPECT_EQ(lying(), 0);
  // The effect is back because the area is entered anew. Inside the party's copy the count was 0.
  ASSERT_TRUE(enter(AreaManager::PARTY_ONLY_AREA_RETURN_ID, false));
  EXPECT_EQ(lying(), 1);
}

/// As the server says behind its yes, while the map loads.
Task<> layInNextArea(PositionBuffPacket ground) {
  // Holds the effect back until the warp has been granted, so that it arrives while there is no
  // player in the new area yet.
  co_await until([] {
    return customer().part<ForcedAreas>().asked && customer().sceneState == AREA_CHANGE::SUCCESS;
  });
  customer().part<PositionBuffs>().changes.push_back(ground);
}
TEST_F(SkillsInField, lieWhereThePlayerIsStillToAppear) {
  const int32 who = customer().loginAvatarUuid;
  // Forgets an earlier warp, which could otherwise end the wait in layInNextArea at once.
  customer().part<ForcedAreas>().asked = nullptr;
  // Must be started before the order to warp and kept until it is done, as the moment it waits for
  // lies within the warp.
  const auto laying = layInNextArea({.avatarUuid = who, .skillid = 7383, .remainTime = 60});
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([&] { return laying.done() && plays(); }, 20));
  EXPECT_EQ(EffectManager::Instance()->getPositionBuffNum(who), 1);
}

}  // namespace
}  // namespace morva
