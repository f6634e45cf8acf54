// A player hunts in the meadow: from the first tap on a monster to what it leaves behind.
#include "battle/extend_range_attack.h"
#include "battle/familiar_ai.h"
#include "battle/monster_manager.h"
#include "battle/targeting.h"
#include "battle/treasure.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/ground_plane.h"
#include "gfx/camera_manager.h"
#include "net/requests/familiar.h"
#include "net/requests/skill.h"
#include "sampleworld/world/monsters.h"
#include "scenes/game/touch.h"
#include "script/engine/script_manager.h"
#include "script/quest/quest_manager.h"
#include "skills/rules/book.h"
#include "skills/types.h"
#include "state/customer.h"
#include "tests/game_master.h"
#include "tests/in_game.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"
#include "world/target.h"

namespace morva {
namespace {

// Plays fights in the meadow against a sample server, from the finger on the field through target,
// blow, skill and familiar to the treasure. Tests enter next to a kind of monster, pick the
// nearest one nobody has claimed, act on it by touch or through the player's own state, and wait
// for what the server has heard or the log shows. A monster's uuid changes when it is claimed
// while its object goes on, so tests keep the object and compare uuids to notice the change.
// Others hunt there as well, which is why many steps look for a monster anew.
struct Hunt : InGame {
  /// In the meadow, next to what lives there.
  void enterAt(const std::string& place) {
    enter("Mira");
    tap("攻撃");  // a tap on whom one has chosen is for the selected shortcut
    world.obey("warp 260 " + place);
    ASSERT_TRUE(until([] { return AreaManager::Instance()->getAreaID() == 260 && !isWarpExe(); }));
    ASSERT_TRUE(until([] { return bool(nearest()); }, 10));
  }
  // With number 0 any kind will do. Dead and claimed monsters and those with somebody within 3 of
  // them are passed over, and the result is empty if none is left, so callers wait for it or
  // assert it.
  static Ref<Monster> nearest(int32 number = 0) {
    Ref<Monster> found;
    for (const auto& [uuid, monster] : MonsterManager::Instance()->getMonstarList())
      if (monster->isAlive && isAlone(*monster) && (!number || monster->getMobID() == number) &&
          monster->monopoly == 0 && (!found || away(*monster) < away(*found)))
        found = monster;
    return found;
  }
  /// Others' familiars play there, too, and would get in the finger's way.
  static bool isAlone(const Object3D& monster) {
    return std::ranges::none_of(findAll<Vicinage>(), [&](const Ref<Vicinage>& one) {
      return length(one->m_position - monster.m_position) < 3;
    });
  }
  static float away(const Object3D& who) {
    return length(who.m_position - Player::Instance()->m_position);
  }
  /// From straight above, so that nobody stands between.
  static void touch(const Object3D& what, float height, float aside = 0) {
    frames(1);
    auto camera = CameraManager::Instance()->GetMainCamera();
    const Vector3 feet = what.object().position(), eye = camera->object().position();
    camera->lookAt(feet + Vector3{0, 12, .1f}, feet);
    const Vector3 pixel = camera->worldToScreen(feet + Vector3{aside, height, 0});
    touchField(sightAt({pixel.x, pixel.y}));
    camera->object().setPosition(eye);
  }
};

TEST_F(Hunt, leapsBehindAMonsterThatKeepsItsFacing) {
  enterAt("59 130");
  auto foe = nearest(1);
  ASSERT_TRUE(foe);
  // The player is set 6 in front of the monster's face, so that being behind it later can come
  // from the skill alone.
  const Vector3 before = foe->m_position + wayOf(foe->m_rotation.y) * 6;
  world.obey(fmt::format("warp 260 {} {}", before.x, before.z));
  ASSERT_TRUE(until([] { return isWarpExe(); }));
  // Warping may leave another monster nearest, so the foe is chosen again. The wait for the warp
  // to begin comes first, since without it "no warp" would already hold before it has started.
  ASSERT_TRUE(until([&] { return !isWarpExe() && (foe = nearest(1)) && away(*foe) < 8; }, 10));
  const auto isBehind = [&] {
    const Vector3 way = Player::Instance()->m_position - foe->m_position;
    // The sign tells the side: 6 straight ahead of the monster gives 6, 6 behind it gives -6.
    return dot(way, wayOf(foe->m_rotation.y)) < 0;
  };
  ASSERT_FALSE(isBehind());
  SendSkillUse({SKILL_PHANTOM_STEP, 1, foe->uuid, SkillUsePacket::TK_Monster});
  ASSERT_TRUE(until(isBehind, 3));
  const float facing = foe->m_rotation.y;
  frames(2 * 30);
  EXPECT_EQ(foe->m_rotation.y, facing) << "it turns to whom it fights";
}

TEST_F(Hunt, leadsFromATapToATreasure) {
  enterAt("59 130");
  const auto treasures = TreasureObjManager::Instance();
  // A monster need not leave a treasure, so up to ten are hunted until one lies there.
  for (int hunted = 0; hunted < 10 && !treasures->treasure(); ++hunted) {  // others hunt here, too
    SCOPED_TRACE(hunted);
    ASSERT_TRUE(until([] { return bool(nearest(1)); }, 20));
    const auto monster = nearest(1);
    const int32 first = monster->uuid;
    const auto isChosen = [&] { return target().id == first; };
    const auto isFought = [&] { return Player::Instance()->battle.target == first; };
    // Each try aims at where the monster stands by then. The first touches choose it, and further
    // touches on the chosen one start the fight.
    for (int tries = 0; tries < 30 && !isChosen(); ++tries) touch(*monster, 1);
    ASSERT_TRUE(isChosen());
    EXPECT_TRUE(shows("ころころ茸", 1)) << "the panel names it";
    for (int tries = 0; tries < 30 && !isFought(); ++tries) touch(*monster, 1);
    ASSERT_TRUE(isFought());
    // The first blow claims the monster and renames it. Both this and its death are accepted, as
    // either shows that the blow has reached the server.
    ASSERT_TRUE(until([&] { return monster->uuid != first || !monster->isAlive; }, 10));
    ASSERT_TRUE(until([&] { return !monster->isAlive; }, 30)) << "its new uuid ends no fight";
    // A faded monster's object goes back to the pool and may already be alive as the next one, so
    // either state ends the wait.
    ASSERT_TRUE(until([&] { return !monster->ActiveInstance || monster->isAlive; }, 5)) << "fades";
  }
  ASSERT_TRUE(treasures->treasure());
  EXPECT_GT(QuestManager::Instance()->quests()[0].goals[0].now, 0)
      << "they are what a quest is about";
  world.willow.takeHeard();
  touch(*treasures->treasure(), .8f);
  // Taking the packets empties the list at each poll, so this holds in the one poll that finds
  // exactly one request.
  EXPECT_TRUE(until(
      [&] { return std::ranges::count(world.willow.takeHeard(), PI_MonsterTreasureGet) == 1; }, 2));
  EXPECT_FALSE(treasures->treasure());
}

/// Fingers touch everybody far beside what is seen of them.
TEST_F(Hunt, leavesToTheFingerWhoIsSeenNearestToIt) {
  enterAt("59 130");
  ASSERT_TRUE(until([] { return nearest(1) && findAny<Vicinage>(); }, 20));
  const auto monster = nearest(1);
  /// `finger` is how far beside the feet, seen from the front.
  const auto touchAt = [&](Vector3 feet, Vector3 monsterFrom, float finger) {
    monster->object().setPosition(feet + monsterFrom);
    const Vector3 body = feet + Vector3{0, .5f, 0};
    const auto camera = CameraManager::Instance()->GetMainCamera();
    camera->lookAt(body - Vector3{0, 0, 5}, body);
    const Vector3 pixel = camera->worldToScreen(body + Vector3{finger, 0, 0});
    target().unset();
    touchField(sightAt({pixel.x, pixel.y}));
  };
  frames(1);  // everybody takes their place
  const auto all = findAll<Vicinage>();
  const auto player = *std::ranges::find(all, false, &Vicinage::IsSummonedMonster);
  for (const auto& who : all) who->SetVisible(who == player);  // nobody else stands between
  // The finger is measured in the player's plane, 5 from the eye. A monster .5 aside and 6 away is
  // seen at .5 * 5 / 6 = .42 there, so that finger is right on it, while one .8 aside and 4 away
  // is seen at 1 and leaves the middle to the player.
  const struct {
    const char* touched;
    Vector3 monster;
    float finger;
    int32 meant;
  } cases[] = {
      {"a player behind a monster, between the legs", {.8f, 0, -1}, 0, player->uuid},
      {"beside that player", {.8f, 0, -1}, -.3f, player->uuid},
      {"a monster before a player", {0, 0, -1}, 0, monster->uuid},
      {"a monster behind a player's side", {.5f, 0, 1}, .42f, monster->uuid},
      {"beside that monster", {.5f, 0, 1}, 1, monster->uuid},
  };
  for (const auto& [touched, from, finger, meant] : cases) {
    touchAt(player->object().position(), from, finger);
    EXPECT_EQ(target().id, meant) << touched;
  }

  const auto& panels = ScriptManager::Instance()->script().field.panels;
  const auto& [x, y, z] = std::ranges::find(panels, "宝石職人", &EventPanel::person)->ring;
  // The script counts x the other way round than the field does, hence the minus. The monster is
  // put before the craftsman and aside, and the touch must still make the player walk to him.
  touchAt({-x, AreaManager::Instance()->ground.getHeight(x, z), z}, {.8f, 0, -1}, 0);
  EXPECT_TRUE(until([] { return isLogged("宝石職人のところへ歩きます。"); }, 5));
}

/// Some of their shapes cover much of it, and some of their feet are below it.
TEST_F(Hunt, leavesToTheFingerWhoIsInThePicture) {
  enterAt("59 130");
  ASSERT_TRUE(until([] { return nearest(1) && findAny<Vicinage>(); }, 20));
  frames(1);  // everybody takes their place
  const auto all = findAll<Vicinage>();
  const auto player = *std::ranges::find(all, false, &Vicinage::IsSummonedMonster);
  for (const auto& who : all) who->SetVisible(who == player);
  const auto camera = CameraManager::Instance()->GetMainCamera();
  const Vector3 feet = Player::Instance()->object().position();
  // Taking the eye at the height of the feet makes the way to it horizontal, so that steps along
  // it stay on the ground.
  const Vector3 eye = camera->object().position(),
                way = normalized(Vector3{eye.x, feet.y, eye.z} - feet);
  const auto touched = [&](Vector3 place) {
    const Vector3 pixel = camera->worldToScreen(place);
    target().unset();
    touchField(sightAt({pixel.x, pixel.y}));
    return target().id;
  };
  const Vector3 before = feet + way * 3;
  // The other one stands 3 from the player towards the eye, which makes them the nearer of the two
  // under the finger.
  player->object().setPosition(before);
  EXPECT_EQ(touched(before + Vector3{0, 1.2f, 0}), player->uuid)
      << "between the player and the eye";

  const auto colossus = nearest(1);
  colossus->size = 4;
  colossus->object().setLocalScale({20, 20, 20});
  colossus->object().setPosition(feet - way * 8);
  const Vector3 belly = feet - way * 8 + Vector3{0, 3, 0}, towards = normalized(belly - eye);
  // The cross product with the upward axis points sideways from the line of sight. At .46 beside
  // it and .5 ahead of the eye, a body fills much of the picture without being what the finger
  // points at.
  const Vector3 beside = normalized(cross(towards, Vector3{0, 1, 0})) * .46f;
  player->object().setPosition(eye + towards * .5f + beside - Vector3{0, 1.3f, 0});
  EXPECT_EQ(touched(belly), colossus->uuid) << "a player stands beside the eye";

  player->SetVisible(false);
  colossus->object().setLocalScale({1, 1, 1});
  // Back at its own scale, the monster stands .6 ahead and .92 aside, with its feet .8 below the
  // eye. Nobody is left under the finger, so the target stays at -1.
  colossus->object().setPosition(eye + towards * .6f + beside * 2 - Vector3{0, .8f, 0});
  EXPECT_EQ(touched(belly), -1) << "a monster stands there";
}

/// The map that is left still stands in the dark, with the monsters on it.
TEST_F(Hunt, endsWhereTheServerHasThePlayerElsewhere) {
  enterAt("59 130");
  auto& battle = Player::Instance()->battle;
  world.obey("warp 300 50 60");
  ASSERT_TRUE(until([] { return isWarpExe(); }));
  sample::Place place;
  const auto isThere = [&] {
    // The place is read right after the call, so the function has to have run by the time tell
    // returns.
    world.willow.tell("Mira", [&](const sample::Person& mira) { place = mira.place; });
    return place.area == 300;
  };
  const auto foe = nearest();
  ASSERT_TRUE(foe);
  ASSERT_TRUE(until(isThere, 5));
  world.willow.takeHeard();
  // The server already has the player in area 300 while the old map still shows its monsters. In
  // each frame the player is put on the foe with every wait at zero, so that nothing but the warp
  // can hold back a blow. The server must hear of none and keep x at 50.
  while (isWarpExe() && foe && foe->isAlive) {
    Player::Instance()->UpdatePositionWithHeight(foe->m_position.x, foe->m_position.z);
    battle.target = foe->uuid;
    battle.count = 0, battle.delay.left = battle.answerWait = 0;
    frames(1);
    ASSERT_TRUE(isThere());
    ASSERT_EQ(place.x, 50) << "it is still carried to where it fought";
  }
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_MonsterToAttack), 0);
}

/// Else nobody would talk to the player any more, who couldn't even sit down.
TEST_F(Hunt, isOverWhenTheFoesGiveUp) {
  const auto player = [] { return Player::Instance(); };
  enterAt("112 125");
  const auto giant = nearest(4);
  ASSERT_TRUE(giant);
  ASSERT_TRUE(setTarget(Target::MONSTER, giant->uuid));
  player()->setM_useSkill(SKILL_BLOW, 1);
  // Hate shows that the monster fights back, monopoly that it is claimed. Both have to be there
  // first, or the end of combat below would prove nothing.
  ASSERT_TRUE(until([&] { return InCombat() && giant->hate > 0 && giant->monopoly; }, 10));
  // From about 112 125 this is some 58 away, far enough for the monster to give up.
  player()->UpdatePositionWithHeight(54, 133);
  player()->cancelUseSkill();
  EXPECT_TRUE(until([] { return !InCombat(); }, 10)) << "the player has run away";
  EXPECT_TRUE(until([&] { return !player()->getAvatar().IsWeaponMtra(); }, 10));

  world.obey("warp 260 52 92");
  ASSERT_TRUE(until([] { return isWarpExe(); }));
  ASSERT_TRUE(until([] { return !isWarpExe() && InCombatPlayer(); }, 20)) << "mice begin it";
  world.obey("fall");
  EXPECT_TRUE(until([] { return !InCombat(); }, 5)) << "the player has fallen";
}

TEST_F(Hunt, takesSkillsThatMayBeRefusedAndOutliveTheirTarget) {
  enterAt("59 130");
  auto& cast = Player::Instance()->cast;
  const auto setMp = [&](uint8 mp) {
    world.willow.tell("Mira", [=](sample::Person& mira) { mira.mp = mp; });
  };
  int32 foe = 0;
  const auto casts = [&](int32 skill) {
    // Each poll returns true once a cast runs. Until then it waits for the delay and for a
    // monster, chooses the nearest and asks for the skill again, since one request may come to
    // nothing. `foe` keeps the last one chosen.
    return until(
        [&] {
          if (cast.skill) return true;
          if (cast.delay.left > 0 || !nearest(1)) return false;
          target().choose(Target::MONSTER, foe = nearest(1)->uuid);
          Player::Instance()->setM_useSkill(skill, 1);
          return false;
        },
        30);
  };
  const auto isOver = [&] { return !cast.skill; };
  const auto uses = [&] {
    return std::ranges::count(world.willow.takeHeard(), uint16(PI_SkillUse));
  };

  // Without MP the cast still begins on the player's side, but it has to end without a delay and
  // without a packet to the server.
  setMp(0);
  ASSERT_TRUE(casts(1001));
  ASSERT_TRUE(until(isOver, 5));
  EXPECT_EQ(cast.delay.left, 0) << "what can't be prepared costs no time";
  EXPECT_EQ(uses(), 0);

  setMp(255);
  // The log is searched from here on, so that damage from earlier blows doesn't count.
  const auto before = textLog().GetLogList().size();
  ASSERT_TRUE(casts(1001));
  ASSERT_TRUE(until(isOver, 5));
  EXPECT_GT(cast.delay.left, 0);
  EXPECT_TRUE(until([&] { return isLogged("のダメージ", before); }, 5));

  uses();
  ASSERT_TRUE(casts(1001));
  // The target dies in the middle of the cast. The cast has to end by itself, or the next skill
  // could not begin.
  world.willow.tell("Mira", [=](sample::Person& mira) {
    if (auto* monster = sample::findMonster(mira.world(), foe))
      sample::wound(mira, *monster, 10000);
  });
  ASSERT_TRUE(until(isOver, 5));
  EXPECT_TRUE(casts(1001)) << "the next one takes its place";
}

/// Once its cast is over, whoever has learnt it.
TEST_F(Hunt, strikesWithSkillsThatLeaveImagesOrDependOnTheSide) {
  enterAt("59 130");
  auto& player = *Player::Instance();
  // Fills in the cast directly and starts its animation, so the character needn't have learnt the
  // skill. A fight's running blow is waited for first.
  const auto strike = [&](int32 skill) {
    ASSERT_TRUE(until([&] { return player.battle.count == 0 && nearest(1); }, 20));
    const auto foe = nearest(1);
    player.cast.skill = SkillManager::getDBSkill(skill);
    ASSERT_TRUE(player.cast.skill);
    player.cast.level = 1;
    player.cast.target = foe->uuid;
    player.cast.targetKind = SkillUsePacket::TK_Monster;
    player.setMtraAnime(player.getWeaponType(), action::CAST);
  };
  // Images must first appear with the expected type and then end. Waiting for the end alone would
  // pass before they have begun.
  const auto leaves = [&](AfterImage::Type images) {
    return until([&] { return player.after.isWorking && player.after.type() == images; }, 3) &&
           until([&] { return !player.after.isWorking; }, 5);
  };
  strike(SKILL_SCHNELL_FANG);
  EXPECT_TRUE(leaves(AfterImage::SCHNELL_FANG));
  strike(SKILL_VENOMADANCE);
  EXPECT_TRUE(leaves(AfterImage::VENOMA_DANCE));

  becomeGameMaster();
  player.m_debugBackStabType = 1;
  strike(SKILL_BACKSTAB);
  EXPECT_TRUE(until([] { return isLogged("（側面）"); }, 5))
      << "from behind it would be another one";
}

// The first familiar of the player who is logged in, or an empty reference while there is none.
Ref<Vicinage> wolf() {
  const int32 player = customer().loginAvatarUuid;
  return VicinageManager::Instance()->GetSelectedUUIDSummonedMonster(player, 0);
}

TEST_F(Hunt, losesAWolfWhenItsMpRunsOutOrItFalls) {
  enterAt("59 130");
  const auto callWith = [&](uint8 mp) {
    world.willow.tell("Mira", [=](auto& mira) { mira.mp = mp; });
    world.obey("wolf");
    ASSERT_TRUE(until([] { return bool(wolf()); }));
  };
  callWith(12);
  EXPECT_TRUE(until([] { return isLogged("MPが足りず、子オオカミは帰った"); }, 30))
      << "each of its blows costs some, and none comes back";
  ASSERT_TRUE(until([] { return !wolf(); }));
  // With full MP the wolf can't leave for want of it so soon, so its end belongs to the fall.
  callWith(255);
  world.obey("fall");
  EXPECT_TRUE(until([] { return !wolf(); }, 5));
}

TEST_F(Hunt, takesAWolfThatFollowsItsPlayersRules) {
  using namespace FamiliarData;
  constexpr int32 kCallWolf = 7398, kWolf = 3;
  const std::vector<uint16> waits{PI_FamiliarWait}, goes{PI_FamiliarChangeTarget, PI_FamiliarMove},
      strikes{PI_FamiliarChangeTarget},
      helps{PI_FamiliarChangeSupportSkillTarget, PI_FamiliarUseSkill};
  // Each rule goes to the first place, before one that makes the wolf wait. A rule that lacks a
  // part, names a unit that isn't there, asks for a skill the wolf doesn't have or whose condition
  // fails has to fall through to waiting.
  const struct {
    FamiliarAI first;  // what it does without one that holds is to wait
    std::vector<uint16> orders;
  } cases[] = {
      {{"near", {IF_MYSELF, CONDITION_NEAR, TARGET_ENEMY, ACTION_ATTACK}}, strikes},
      {{"help", {IF_PLAYER, CONDITION_ALWAYS, TARGET_PLAYER, ACTION_USE_SKILL_1}}, helps},
      {{"nobody", {IF_PLAYER, CONDITION_ALWAYS, TARGET_UNIT_2, ACTION_USE_SKILL_1}}, waits},
      {{"unlearned", {IF_PLAYER, CONDITION_ALWAYS, TARGET_PLAYER, ACTION_USE_SKILL_4}}, waits},
      {{"healthy", {IF_PLAYER, CONDITION_HP_UNDER_10, TARGET_ENEMY, ACTION_ATTACK}}, waits},
      {{"absent", {IF_UNIT_2, CONDITION_HP_UNDER_90, TARGET_ENEMY, ACTION_ATTACK}}, waits},
      {{"half", {IF_MYSELF, CONDITION_ALWAYS, std::nullopt, ACTION_ATTACK}}, waits},
      {{"away", {IF_MYSELF, CONDITION_ALWAYS, TARGET_PLAYER, ACTION_DISENGAGE}}, goes},
  };
  enterAt("59 130");
  auto rules = familiarAIData().getFamiliarAIList(kCallWolf, true);
  rules[1] = {"", {IF_MYSELF, CONDITION_ALWAYS, TARGET_MYSELF, ACTION_WAIT}};
  familiarAIData().setFamiliarAIList(kCallWolf, rules);
  world.obey("wolf");
  ASSERT_TRUE(until([] { return wolf() && wolf()->guise().magicalModel() == kWolf; }));
  for (const auto& [first, expected] : cases) {
    rules[0] = first;
    familiarAIData().setFamiliarAIList(kCallWolf, rules);
    // Orders given under the previous rule are dropped before the new one is watched.
    world.willow.takeHeard();
    std::vector<uint16> orders;
    until(
        [&] {
          // Other packets are mixed in, so only ids in the familiar's range are kept. Polling ends
          // with the first that brings any, which means the expected pairs have to arrive together
          // and in this order.
          for (uint16 id : world.willow.takeHeard())
            if (id >= PI_FamiliarMove && id <= PI_FamiliarChangeSupportSkillTarget)
              orders.push_back(id);
          return !orders.empty();
        },
        5);
    EXPECT_EQ(orders, expected) << first.name;
  }
  FamiliarWait(60, 0);  // it comes no farther, as if a wall were there
  EXPECT_TRUE(until(
      [&] { return std::ranges::count(world.willow.takeHeard(), PI_FamiliarChangeTarget) > 0; },
      10))
      << "it thinks of something else";
}

TEST_F(Hunt, findsAGiantWhoseCirclesHitWhoStays) {
  enterAt("112 125");
  const auto giant = nearest(4);
  ASSERT_TRUE(giant);
  touch(*giant, 3, /*aside=*/2);
  EXPECT_EQ(target().id, giant->uuid) << "its shoulders are as good as its heart";
  touch(*giant, 3);
  // The touch aside has already chosen the giant, so this second one starts the fight.
  ASSERT_TRUE(until(
      [&] { return std::ranges::count(world.willow.takeHeard(), PI_MonsterToAttack) == 1; }, 20));
  EXPECT_TRUE(until([] { return isLogged("苔むす巨岩"); }, 1.5))
      << "the first blow, which already names it anew, shows";
  ASSERT_TRUE(until([] { return extendRangeAttacks().count() > 0; }, 40)) << "the ground is marked";
  const int32 marked = giant->uuid;
  // Renamed to a new uuid claimed by Mira, in the middle of its attack. It may be gone by the time
  // this runs, hence the check for null.
  world.willow.tell("Mira", [=](sample::Person& mira) {
    auto* monster = sample::findMonster(mira.world(), marked);
    if (!monster) return;
    monster->hp = 1'000'000;  // she would be done with it too soon
    sample::rename(mira.world(), *monster, mira.uuid());
  });
  ASSERT_TRUE(until([&] { return giant->uuid != marked; }, 1));
  EXPECT_TRUE(until([&] { return giant->getAnimIndex() != Monster::ATTACK; }, 3))
      << "under its new uuid it ends what it has begun";
  // Nobody moves the player out of the marked circle, so the hit has to be reported to the server
  // sooner or later.
  EXPECT_TRUE(until(
      [&] { return std::ranges::count(world.willow.takeHeard(), PI_MonsterExtendRangeAttackHit); },
      60));
}

}  // namespace
}  // namespace morva
