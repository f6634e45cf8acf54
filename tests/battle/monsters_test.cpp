// Monsters follow what the server tells, in whatever order it comes.
#include "battle/monster_manager.h"
#include "battle/monster_news.h"
#include "battle/treasure.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "foundation/layers.h"
#include "net/packets/area.h"
#include "presentation/effects/effect_manager.h"
#include "state/customer.h"
#include "state/master/db_access.h"
#include "state/monster.h"
#include "state/settings/feature_config.h"
#include "tests/net/received.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

// Feeds packets to the monsters' state and checks what stands in the field afterwards. A received
// packet changes the told state, and pass() then steps the time, moves the monsters and carries
// what was told over to them, so tests can put several packets between two passes to have them
// arrive together. Uuids identify a monster to the server and may change, while the object can
// stay the same or be given to another monster by the pool.
constexpr int32 kPlayer = 1001, kStranger = 2002;

struct Wild : testing::Test {
  // The members below are built before this body runs, so both managers exist when the packet for
  // area 260 comes in. The table has one monster, number 1 of that area, which the packets call
  // 26001: 260 * 100 + 1.
  Wild() {
    nameScenesAndLayers();
    clock().stop();
    DBAccess::Instance().OpenDB();
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "CREATE TABLE Monster (AreaID,MonsterID,Name,Model,Level,MaxHP,Experience,Defence,MDefence,"
        "bStr,bAgi,bVit,bInt,bDex,bLuk,Element,Size,MoveSpeed,Saliency);\n"
        "INSERT INTO Monster (AreaID,MonsterID,Name,Model,Level,MaxHP,Size) "
        "VALUES (260,1,'Mushroom#M',1,4,1000,2);\n")));
    customer().loginAvatarUuid = kPlayer;
    received(PI_ChangeArea, ChangeAreaPacketRes{.nextarea = 260});
  }

  // What the server tells
  static void appear(int32 uuid, double x = 10) {
    received(PI_MonsterAppear, MonsterPacket{uuid, 26001, 0, PacketPosition::at(x, 20)});
  }
  static void die(int32 uuid) { received(PI_MonsterDie, MonsterDiePacket{uuid}); }
  // One packet serves both for a return after death and for a claim on a living monster. With
  // claimedBy 0 it belongs to nobody.
  static void regrow(int32 from, int32 to, int32 claimedBy = 0) {
    received(PI_MonsterRegrowth, MonsterRegrowthPacketRes{from, to, claimedBy});
  }
  static void go(int32 uuid, int16 tenths = 10) {
    received(PI_MonsterMove, MonsterMovePacketRes{uuid, tenths, PacketPosition::at(10, 20),
                                                  PacketPosition::at(13, 20)});
  }

  /// A tenth of a second of the field.
  static void pass(int tenths = 1) {
    while (tenths--) {
      stepFrame(.1);
      all().move();
      all().updateMonsterPos();
      NativeConnection::getMonsterDataFromNative();
    }
  }
  static MonsterManager& all() { return *MonsterManager::Instance(); }
  /// Uuids in their order; below 0 they die.
  static std::vector<int32> standing() {
    // Dying monsters stay in the list until they have faded, so {-1, 3} reads as 1 fading while 3
    // already stands.
    std::vector<int32> found;
    for (const auto& [uuid, monster] : all().getMonstarList())
      found.push_back(monster->isAlive ? uuid : -uuid);
    return found;
  }

  // Made as members so that each test gets its own pair, with the effects first.
  EffectManager& effects = SceneObject::create("effects").add<EffectManager>();
  MonsterManager& monsters = SceneObject::create("monsters").add<MonsterManager>();
};

constexpr int kFade = 30;  // tenths, and some

// The result says whether the server's news fits a living monster that is known. False for one
// that fell is what lets it be asked for.
TEST_F(Wild, isAskedForWhenTheServerMovesOneThatFell) {
  auto& told = customer().part<NativeMonsterManager>();
  appear(1);
  EXPECT_TRUE(told.MonsterMove({.monsteruuid = 1}));
  die(1);
  EXPECT_FALSE(told.MonsterMove({.monsteruuid = 1}) || told.MonsterHate({.monsteruuid = 1}));
}

TEST_F(Wild, standsAsTheServerSaysWhateverTheOrder) {
  // Each case sends its packets, some with passes between them, and one more pass follows before
  // the list is compared. The same packets can end differently by when they are seen: return after
  // a pass gives {-1, 3}, return within the same pass gives {3}.
  const struct {
    const char* what;
    void (*happens)();
    std::vector<int32> standing;
  } cases[] = {
      {"it appears", [] { appear(1); }, {1}},
      {"it is killed before it was seen", [] { appear(1), die(1); }, {}},
      {"it dies", [] { appear(1), pass(), die(1); }, {-1}},
      {"another one appears after its death",
       [] { appear(1), pass(), die(1), pass(kFade), appear(2); },
       {2}},
      {"it comes back after it has faded",
       [] { appear(1), pass(), die(1), pass(kFade), regrow(1, 3); },
       {3}},
      {"it comes back before it has faded",
       [] { appear(1), pass(), die(1), pass(), regrow(1, 3); },
       {-1, 3}},
      {"death and return come together", [] { appear(1), pass(), die(1), regrow(1, 3); }, {3}},
      {"it is told of again while it fades",
       [] { appear(1), pass(), die(1), pass(), appear(1), pass(kFade); },
       {1}},
      {"its death and its return come together, under one uuid",
       [] { appear(1), pass(), die(1), appear(1); },
       {1}},
      {"somebody claims it", [] { appear(1), pass(), regrow(1, 4, kStranger); }, {4}},
      {"it is claimed, dies and comes back",
       [] {
         // The uuid goes from 1 to 4 by the claim and from 4 to 5 by the return. Death has to be
         // told under the one valid at that time.
         appear(1), pass(), regrow(1, 4, kStranger), pass(), die(4), pass(kFade), regrow(4, 5);
       },
       {5}},
      {"it moves before it is known", [] { go(7), pass(), appear(7); }, {7}},
      {"others claim it from under the player's eyes",
       [] {
         appear(1), pass(), target().choose(Target::MONSTER, 1);
         regrow(1, 4, kStranger), pass(), go(4);
       },
       {4}},
      {"the same where all may strike it, until the player lets go",
       [] {
         // With this flag a target claimed by a stranger is not simply renamed: the old uuid is
         // kept for the player, and begins to fade when the target is unset, beside the new one.
         featureConfig().is_Monster_tage_loose = 1;
         appear(1), pass(), target().choose(Target::MONSTER, 1);
         regrow(1, 4, kStranger), pass(), go(4), pass(), target().unset();
       },
       {-1, 4}},
      {"a new list lacks it",
       [] {
         // A list for the area is complete: monster 2 is in it and stays, 1 is missing and dies.
         appear(1), appear(2), pass();
         received(PI_AroundMonsterPos, MonsterArrayPacket{{{2, 26001, 0, {}}}});
       },
       {-1, 2}},
      {"a list of another area comes late",
       [] {
         // 30001 belongs to area 300, while the player is in 260. The list must neither add 9 nor
         // remove 1.
         appear(1), pass();
         received(PI_AroundMonsterPos, MonsterArrayPacket{{{9, 30001, 0, {}}}});
       },
       {1}},
      {"another area begins and the server has told of it already",
       [] { appear(1), pass(), all().initialize(); },
       {1}},
  };
  for (const auto& [what, happens, expected] : cases) {
    SCOPED_TRACE(what);
    happens();
    pass();
    EXPECT_EQ(standing(), expected);
    // Flag, target and monsters are shared by the cases, so all are reset, and the empty list is
    // asserted before the next one starts.
    featureConfig().is_Monster_tage_loose = 0;
    target().unset();
    received(PI_ChangeArea, ChangeAreaPacketRes{.nextarea = 260});
    all().initialize();
    pass();
    ASSERT_EQ(standing(), std::vector<int32>());
  }
}

TEST_F(Wild, isTheSameMonsterForWhoeverClaimsIt) {
  appear(1), pass();
  const auto monster = monsterOf(1);
  target().choose(Target::MONSTER, 1);
  received(PI_MonsterHate, MonsterHatePacketRes{1, 128, 50, 0});
  // The claim is the player's own, so object, target, HP and combat all carry over from uuid 1 to
  // 4.
  regrow(1, 4, kPlayer), pass();
  EXPECT_EQ(monsterOf(4), monster);
  EXPECT_EQ(target().id, 4);
  EXPECT_TRUE(monster->isAttackable());
  EXPECT_TRUE(InCombat());
  received(PI_MonsterAbnormal, MonsterAbnormalPacket{4, Monster::POISON}), pass();
  all().initialize(), pass();
  EXPECT_EQ(monsterOf(4)->hp, 128) << "the player has only gone to another place of the area";
  EXPECT_EQ(monsterOf(4)->ailments, Monster::POISON);
  // A return that belongs to nobody means the monster has given up, and it is back at full HP,
  // 255, instead of the 128 told before.
  regrow(4, 5), pass();
  EXPECT_EQ(monsterOf(5)->hp, 255) << "who gave up has hurt it in vain";
}

/// The server speaks of the new uuid alone.
TEST_F(Wild, fightsNobodyOnceItHasGivenUp) {
  for (const bool isShown : {true, false})
    for (const int32 claimedBy : {0, kStranger}) {
      SCOPED_TRACE(fmt::format("{} {}", isShown, claimedBy));
      appear(1), pass(), target().choose(Target::MONSTER, 1);
      regrow(1, 2, kPlayer);
      received(PI_MonsterHate, MonsterHatePacketRes{2, 128, 50, 0}), pass();
      ASSERT_TRUE(InCombat());
      // Tried with the target's display on and off, because the end of combat must not depend on
      // it. Of the four combinations, the target is still shown in one: on, and claimed by nobody.
      target().isShown = isShown;
      regrow(2, 3, claimedBy), pass();
      EXPECT_FALSE(InCombat());
      EXPECT_EQ(target().isShown, isShown && claimedBy == 0) << "another's is no target";
      EXPECT_EQ(standing(), std::vector{3}) << "there is one of it";
      received(PI_ChangeArea, ChangeAreaPacketRes{.nextarea = 260});
      target().unset(), all().initialize();
    }
}

/// The pool gives it to the next monster.
TEST_F(Wild, isSeenAgainThoughItDiedOutOfView) {
  appear(1), pass();
  const auto monster = monsterOf(1);
  // Hidden and enlarged, the object goes back to the pool in a state the next monster must not
  // inherit. Visibility, life and scale have to be set anew when uuid 2 takes it.
  monster->SetVisibility(false);
  monster->changeBigMob();
  die(1), pass(kFade), appear(2), pass();
  ASSERT_EQ(monsterOf(2), monster);
  EXPECT_TRUE(monster->GetVisibility());
  EXPECT_TRUE(monster->isAlive);
  EXPECT_EQ(monster->m_scale, (Vector3{1, 1, 1}));
  // The death of uuid 1 must not catch up with the object either, so a whole fading time passes
  // once more.
  pass(kFade);
  EXPECT_EQ(standing(), std::vector{2});
}

TEST_F(Wild, walksAtItsPaceAndJumpsWhenItIsTooFarAway) {
  const struct {
    float to;
    float milliseconds, expected;  // x, a tenth of a second later
  } cases[] = {{20, 1000, 11}, {30, 1000, 5 + 2.5f}, {13, 0, 5}, {10, 1000, 10}};
  // The monster stands at 10 while the server has it start at 5. To 20 it walks from where it is:
  // 10 in a second, 1 in a tenth, so 11. With 30 it is too far behind, jumps to 5 and goes 25 a
  // second, so 7.5. No time leaves it at the start, 5, and at its goal it stays.
  appear(1), pass();
  const auto monster = monsterOf(1);
  for (auto [to, milliseconds, expected] : cases) {
    monster->stand({10, 20});
    monster->setPositionXZ({5, 20}, {to, 20}, milliseconds);
    pass();
    EXPECT_NEAR(monster->m_position.x, expected, 1e-3) << to;
  }
}

/// Its archive may be damaged.
TEST_F(Wild, walksOnAfterABlowThoughItHasNoModel) {
  appear(1), pass();
  monsterOf(1)->targetPlayer(kStranger, 0, 0, 0);
  // The blow comes before the walk, and without a model no animation can report its end. The walk
  // from 10 to 13 still has to be completed.
  pass(), go(1), pass(15);
  EXPECT_FLOAT_EQ(monsterOf(1)->m_position.x, 13);
}

TEST_F(Wild, warnsOfItsBombUntilThatIsOver) {
  // The warning is an active object of the field that isn't a monster itself, which is why
  // monsters are left out.
  const auto isWarned = [] {
    return std::ranges::any_of(findAll<Objectmbac>(), [](auto& one) {
      return !one.template as<Monster>() && one->object().activeInTree();
    });
  };
  const auto light = [](int32 seconds) {
    monsterOf(1)->setBombClock({.uuid = 1, .limitSecond = seconds, .range = 5});
  };
  appear(1), pass(), light(9), pass();
  EXPECT_TRUE(isWarned());
  light(0), pass();
  EXPECT_FALSE(isWarned());
  // The bomb going off ends the warning as well, not just a clock set to 0.
  light(9), pass(), monsterOf(1)->bombProcess(), pass();
  EXPECT_FALSE(isWarned());
}

TEST_F(Wild, leavesTheNextTreasureAsTheLastOneGoes) {
  auto& treasures = SceneObject::create("treasures").add<TreasureObjManager>();
  const auto drop = [](double x) {
    received(PI_MonsterTreasureDrop, MonsterTreasureDropPacketRes{PacketPosition::at(x, 20)});
  };
  const auto place = [&] {
    treasures.update();
    return treasures.treasure() ? treasures.treasure()->m_position.x : 0;
  };
  drop(10);
  EXPECT_EQ(place(), 10);
  // Both come before the next update, so their order decides: erase, then drop leaves the new
  // treasure at 12, while drop, then erase further below leaves none.
  received(PI_MonsterTreasureErase, ZeroPacket()), drop(12);
  EXPECT_EQ(place(), 12);
  // The one at 12 still lies there, so the drop at 14 can't take its place yet.
  drop(14), received(PI_MonsterTreasureGet, MonsterTreasureGetPacketRes{26001, 0});
  EXPECT_EQ(place(), 12) << "one at a time";
  treasures.treasure()->isThere = false;
  drop(16), received(PI_MonsterTreasureGet, MonsterTreasureGetPacketRes{26001, 0});
  EXPECT_EQ(place(), 16);
  drop(18), received(PI_MonsterTreasureErase, ZeroPacket());
  EXPECT_EQ(place(), 0);
}

/// The old map goes with what lay there. What the server tells behind its yes lies on the new one.
TEST_F(Wild, leavesATreasureWhereThePlayerIsStillToAppear) {
  auto& treasures = SceneObject::create("treasures").add<TreasureObjManager>();
  const auto travel = [&](bool isOnTheWay) {
    surroundings().isWarping = [=] { return isOnTheWay; };
    treasures.update();
  };
  const auto drop = [](double x) {
    received(PI_MonsterTreasureDrop, MonsterTreasureDropPacketRes{PacketPosition::at(x, 20)});
  };
  // Dropped before the change of area, it belongs to the old map and must not appear on the new
  // one.
  travel(true), drop(10);
  received(PI_ChangeArea, ChangeAreaPacketRes{.nextarea = 300});
  travel(false);
  EXPECT_FALSE(treasures.treasure());

  // This drop follows the change of area. It has to outlast both the warp and the disposal of the
  // old map, and appear once the warp is over.
  drop(12), travel(true);
  treasures.Dispose();
  travel(false);
  EXPECT_TRUE(treasures.treasure());
}

TEST_F(Wild, hatesWhomTheServerSays) {
  featureConfig().isHateLogical = 1;
  const auto& hates = customer().part<HateLogical>();
  // The same player is named twice, and the later value, 9, counts. Whoever isn't listed gives -1,
  // and a new list replaces the old one, so monster 1 is unknown after it.
  received(PI_HateLogical, HateLogicalPacketRes{{{1, {{kPlayer, 7}, {kPlayer, 9}}}}});
  EXPECT_EQ(hates.SearchHate(1, kPlayer), 9);
  EXPECT_EQ(hates.SearchHate(1, kStranger), -1);
  received(PI_HateLogical, HateLogicalPacketRes{{{2, {}}}});
  EXPECT_EQ(hates.SearchHate(1, kPlayer), -1);
}

TEST_F(Wild, isFoundByWhoeverLooksForAnEnemy) {
  // Seen from x 9 they are 1, 5, 9 and 51 away. The last is out of reach even for the search for
  // the farthest, which finds 3.
  for (auto [uuid, x] : {std::pair(1, 10.), {2, 14.}, {3, 18.}, {4, 60.}}) appear(uuid, x);
  pass();
  monsterOf(2)->monopoly = kStranger;
  monsterOf(3)->level = 30;
  const Vector3 around{9, 0, 20};
  const auto uuidOf = [](const Ref<Monster>& found) { return found ? found->uuid : 0; };
  EXPECT_EQ(uuidOf(monsters.getAutoTargetMonster({around})), 1);
  // The second value is a least level: monster 3, raised to 30, passes 20, while 1 has the table's
  // level of 4.
  EXPECT_EQ(uuidOf(monsters.getAutoTargetMonster({around, 20})), 3);
  EXPECT_EQ(uuidOf(monsters.getAutoTargetFarMonster({around})), 3);
  // A minimum distance of 1 shuts out monster 1, which is exactly that far away, and the next free
  // one is 3.
  EXPECT_EQ(uuidOf(monsters.getNearestMonsterMinDistance(around, 1)), 3) << "2 is a stranger's";
  monsterOf(3)->hate = 9;
  pass();
  EXPECT_EQ(uuidOf(monsters.getAutoTargetMonster({around})), 3) << "who fights goes first";
  EXPECT_EQ(uuidOf(monsters.getAutoTargetMonster({{200, 0, 20}})), 0);
  monsterOf(3)->isAlive = false;
  EXPECT_EQ(uuidOf(monsters.getAutoTargetMonster({around, 0, true})), 1);
  // With 3 dead, 1 is too near, 2 is claimed and 4 is too far, so nothing is found.
  EXPECT_EQ(uuidOf(monsters.getNearestMonsterMinDistance(around, 1.5f)), 0);
  EXPECT_EQ(uuidOf(monsters.getMonsterByHp(false)), 0) << "nobody else fights";
}

}  // namespace
}  // namespace morva
