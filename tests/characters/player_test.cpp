/*
 * Drives a real Player, its neighbours and an avatar's emotions through simulated frames and
 * checks where they end up. Each fixture stops the clock, so time moves when stepFrame is told to,
 * and the object under test is then updated by hand. What surrounds the player is reached through
 * global accessors such as surroundings(), target(), customer() and textLog(), whose hooks and
 * values the tests overwrite before they pass any frames. News from the server is put into the
 * parts of customer() and then carried into the scene by calls of NativeConnection. Fixtures build
 * on each other: walking comes first, and fighting, dashes and clothes are added to it.
 */
#include "characters/player.h"

#include <gtest/gtest.h>

#include "battle/buff.h"
#include "battle/monster_manager.h"
#include "battle/monster_news.h"
#include "battle/targeting.h"
#include "bridge/connection.h"
#include "characters/introduce.h"
#include "characters/neighbour_news.h"
#include "characters/skill_checks.h"
#include "characters/vicinage_manager.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/rules/bonus.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/equipment.h"
#include "state/master/db_access.h"
#include "state/monster.h"
#include "state/party.h"
#include "state/position.h"
#include "state/script_state.h"
#include "state/status.h"
#include "tests/game_master.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/people.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

struct PlayerWalk : testing::Test {
  PlayerWalk() {
    clock().stop();
    player.m_position = {10, 0, 10};
  }
  // The clock moves before the player is updated, so each update already sees the time of its own
  // frame. With several frames, each one lasts the full number of seconds given: pass(.1, 60) is
  // six seconds.
  void pass(double seconds, int frames = 1) {
    for (int i = 0; i < frames; ++i) {
      stepFrame(seconds);
      player.update();
    }
  }
  /// As a wall or the ground, by places.
  static void land(std::function<bool(float x, float z)> isFree) {
    // The walker judges a place by its height: 1 can be walked on, while a jump to 25.5 is too
    // steep and stops it.
    surroundings().groundHeight = [isFree](float x, float z) { return isFree(x, z) ? 1 : 25.5f; };
  }
  /// Looks for the way over a plain, on which these cells are free.
  Ref<AreaManager> setOut(const std::string& name = "", Bytes cells = Bytes(1600, 200)) {
    // The map is 40 by 40, hence the 1600 bytes, stored row by row: the cell at x, z has the index
    // z * 40 + x. The goal is at 10, 30, twenty units straight ahead of the start that the
    // constructor sets.
    auto& area = SceneObject::create("area").add<AreaManager>();
    area.ground = Ground({HeightMap(GroundCells{40, 40, std::move(cells)})});
    area.setAutoMovePos(10, 30);
    // The search is spread over frames. Only stepFrame runs while it is pending, not the player's
    // own update, so the walk itself begins with the first pass() after this.
    const auto search = player.StartAutoMove(name);
    while (!search.done()) stepFrame();
    return area;
  }
  // As a member initializer this runs before the constructor's body, which already needs the
  // player to place it.
  Player& player = SceneObject::create("player").add<Player>();
};

TEST_F(PlayerWalk, goesWhereTheStickPointsAsTheCameraSeesIt) {
  fieldCamera().SetRotationY(0);
  // A stick pushed fully and one pushed a fifth of the way must give the same step, as the tilt
  // sets the direction and not the speed. The camera's direction is divided by its length for the
  // same reason.
  for (const Vector2 stick : {Vector2{0, 1}, {0, .2f}}) {
    player.m_position = {10, 0, 10};
    const Vector2 ahead = fieldCamera().GetForword2(), forward = ahead / length(ahead);
    player.InputMove(stick.x, stick.y);
    pass(.1);
    EXPECT_NEAR(player.m_position.x, 10 + forward.x * .765625f, 1e-3);
    EXPECT_NEAR(player.m_position.z, 10 + forward.y * .765625f, 1e-3);
    EXPECT_EQ(player.getAvatar().m_animIndex, 1);
  }
  // The stick is still held from the loop: input lasts until another InputMove replaces it. A
  // frame of .25 s then covers the same .765625 as one of .1 s, so the time that counts for a step
  // is capped.
  const Vector3 before = player.m_position;
  pass(.25);
  EXPECT_NEAR(length(player.m_position - before), .765625f, 1e-3)
      << "a slow frame isn't made up for";
  player.InputMove(0, 0);
  pass(.1);
  EXPECT_EQ(player.getAvatar().m_animIndex, 0);
}

TEST_F(PlayerWalk, slidesAlongWallsAndStopsInCorners) {
  // From 10, 10 the way to 20, 20 is diagonal, so x meets its wall after two units. The player
  // then has to slide along it until z is stopped at 14 too. A step is about .77 long and one that
  // would cross is not taken, which is why it may halt up to .6 short.
  land([](float x, float z) { return x < 12 && z < 14; });
  player.setScriptMove(20, 20);
  pass(.1, 60);
  EXPECT_NEAR(player.m_position.x, 12, .6);
  EXPECT_LT(player.m_position.x, 12);
  EXPECT_NEAR(player.m_position.z, 14, .6);
  EXPECT_NEAR(player.m_position.y, 1, 1e-3);
}

TEST_F(PlayerWalk, arrivesWhereAScriptSendsIt) {
  // The goal is 3 and 4 units away, so 5 in all. Three frames cover about 2.3 of them, which
  // leaves the player on its way when the move is skipped.
  player.setScriptMove(13, 14);
  player.InputMove(0, 0);  // the pad speaks in each frame
  pass(.1, 3);
  EXPECT_LT(player.m_position.x, 13);
  EXPECT_TRUE(player.walk.passed.empty()) << "scripts lead over their own cells unseen";
  player.SkipScriptMove();
  EXPECT_EQ(player.m_position, (Vector3{13, 0, 14}));
  EXPECT_FALSE(player.IsMove());
}

/// A quick one on a slow phone, whose steps are longer than the place where it has arrived.
TEST_F(PlayerWalk, doesntStepToAndFroOverItsGoal) {
  serverBStatus()[size_t(Bonus::bMoveSpeed)] = 40;
  // The goal is 5.9 units off, and ten frames would reach it even at the plain .765625 a frame. A
  // player that still moves after them would be swinging around its goal.
  player.setScriptMove(10, 15.9f);
  pass(.125, 10);
  EXPECT_FALSE(player.IsMove());
}

TEST_F(PlayerWalk, isLedNoFartherOnceAScriptRuns) {
  setOut();
  // Five frames lead it about 3.8 units along, to nearly 13.8, which shows that it was being led
  // before the script began.
  pass(.1, 5);
  const float z = player.m_position.z;
  EXPECT_GT(z, 12);
  surroundings().isScriptRunning = [] { return true; };
  player.InputMove(0, 0);
  pass(.1, 5);
  // The comparison is exact on purpose: not even one more step may follow once a script runs.
  EXPECT_EQ(player.m_position.z, z) << "somebody speaks to it";
}

TEST_F(PlayerWalk, saysWhereToOnceThereIsAWay) {
  // The blocked round comes first because the log is kept from round to round: it holds one line
  // after the failure and two after the success.
  for (const bool isWalledOff : {true, false}) {
    Bytes cells(1600, 200);
    // Zeroes the 40 cells from index 800 on, which is the whole row z = 20. It lies between the
    // start at z = 10 and the goal at z = 30 and leaves no gap to go around.
    if (isWalledOff) std::fill_n(cells.begin() + 20 * 40, 40, 0);
    const auto area = setOut("Dina", std::move(cells));
    // Lines reach the log's list with time, so it is given two thousand units of it before the
    // list is read.
    for (int i = 0; i < 20; ++i) textLog().pass(100);
    ASSERT_EQ(textLog().GetLogList().size(), isWalledOff ? 1 : 2);
    EXPECT_EQ(textLog().GetLogList().back().m_str,
              isWalledOff ? getRString("route_search_failed") : getRString("walk_up_to", "Dina"));
    // The next round makes an AreaManager of its own, so this one has to be gone at once and not
    // at the end of a frame.
    destroyNow(Ref(area->object()));
  }
}

/// The search knows nothing of what players have built.
struct BuiltOverWay : PlayerWalk {
  BuiltOverWay() {
    // Five cells of height 255 across the way at z = 20. They are added when the way has already
    // been found, because the member area below runs setOut() before this body. The player is
    // therefore led straight against them.
    const ScriptHeight wall{0, 10, 20, 5, 1, Bytes(5, 255)};
    area->blocks.add(1, 0, wall);
    player.UpdatePositionWithHeight(10, 10);
  }
  bool isLed() const {
    return player.getAutoMoveManager().getAutoMoveType() != AutoMoveManager::NONE;
  }
  void expectGivenUp() {
    EXPECT_FALSE(isLed() || player.IsMove());
    EXPECT_NEAR(player.m_position.z, 20, 1);
    for (int i = 0; i < 20; ++i) textLog().pass(100);
    EXPECT_EQ(textLog().GetLogList().back().m_str, getRString("route_search_failed"));
  }
  Ref<AreaManager> area = setOut();
};

TEST_F(BuiltOverWay, givesUpOnceItHasWalkedAgainstItForTwoSeconds) {
  // At .765625 a frame the ten units to the wall take about 14 frames. Some 11 of the 25 are spent
  // against it, so a little over one second of the two has been used up.
  pass(.1, 25);
  EXPECT_TRUE(isLed());
  // The name refers to the stat itself, so setting it to 0 further down lets the player walk
  // again. The three seconds in between must not count as walking against the wall.
  auto& isRooted = serverBStatus()[size_t(Bonus::bNotMove)] = 1;
  pass(.1, 30);
  isRooted = 0;
  pass(30);
  EXPECT_TRUE(isLed()) << "it had to stand, and one frame took long";
  // Another 1.5 s on top of the 1.1 s from before passes the limit of two seconds, provided that
  // the standing and the long frame neither added to the count nor cleared it.
  pass(.1, 15);
  expectGivenUp();
}

TEST_F(BuiltOverWay, waitsBesideWhomItFollowsAndGivesUpWhereTheyHaveCrossed) {
  constexpr int32 kAda = 7;
  auto& near = SceneObject::create("near").add<VicinageManager>();
  // Positions of neighbours arrive in 256ths of a unit, so this puts her at 10, 15, on the
  // player's side of the wall. Six seconds beside her are longer than the limit, yet mustn't end
  // the following.
  near.setVicinageData({.uuid = kAda}, {.uuid = kAda, .x = 10 * 256, .z = 15 * 256}, -1);
  const auto search = player.follow(kAda, "Ada");
  while (!search.done()) stepFrame();
  pass(.1, 60);
  EXPECT_TRUE(isLed());
  for (int second = 0; second < 6; ++second) {  // each time the way grows
    // She jumps between z = 25 and z = 30, both beyond the wall at 20. Her moves change the length
    // of the way each second, and this must not start the two seconds anew, or the player would
    // never give up.
    near.getVicinage(kAda)->m_position.z = 25 + float(second % 2) * 5;
    pass(.1, 10);
  }
  expectGivenUp();
}

TEST_F(PlayerWalk, saysWhyItIsntLedWhileItDances) {
  // The order of this emotion is one looping motion, so it doesn't end by itself before the two
  // attempts to set out.
  motionManager().emotions.read({"emotionFileList=0", "emotionFileAndIDPairList=4:0:4",
                                 "shortcutEmotionID=2", "animationOrder=4[LOOP]", "DATA_END"});
  player.SetShortcutEmotion({.shortcutID = 2});
  setOut();
  player.walkUpTo({10, 30}, 1, "Dina");
  for (int i = 0; i < 20; ++i) textLog().pass(100);
  const auto& lines = textLog().GetLogList();
  // One line comes from the StartAutoMove in setOut() and one from walkUpTo(): both ways of being
  // led have to refuse and to say so.
  ASSERT_EQ(lines.size(), 2);
  for (const auto& line : lines)
    EXPECT_EQ(line.m_str, getRString("cant_use_auto_move_while_emotion"));
}

TEST_F(PlayerWalk, liesDownWhenItDies) {
  // The stick is pushed before the death, so that the test fails if held input still moves a dead
  // player.
  player.InputMove(0, 1);
  player.setHP(0);
  pass(.1);
  EXPECT_EQ(player.m_position, (Vector3{10, 0, 10}));
  EXPECT_EQ(player.getAvatar().m_animIndex, 3);
  EXPECT_EQ(player.status.bHP, 0);
}

/// With one monster, that a test places.
struct PlayerFight : PlayerWalk {
  PlayerFight() {
    // The monster stands eight units ahead, out of reach. Choosing it sets only the aim,
    // target().id. Whom the player fights is kept apart in player.battle.target, and the tests
    // below rely on the two being able to differ.
    monster.m_position = {10, 0, 18};
    SceneObject::create("monsters").add<MonsterManager>().add(kMonster, monster);
    target().choose(Target::MONSTER, kMonster);
  }
  bool strikes() const { return player.getAvatar().m_animIndex == action::ATTACK; }

  static constexpr int32 kMonster = 5;
  Monster& monster = SceneObject::create("monster").add<Monster>();
};

TEST_F(PlayerFight, walksUpToAMonsterAndStrikesItAgainAndAgain) {
  player.battle.isAutomatic = true;
  // Skill 1 is the plain blow: it sets battle.target and starts the fight. Other skills wait in
  // cast.wanted while the player walks up.
  player.setM_useSkill(1, 1);
  pass(.1, 2);
  EXPECT_FALSE(strikes());
  EXPECT_GT(player.m_position.z, 10);
  pass(.1, 8);
  EXPECT_TRUE(strikes());
  EXPECT_EQ(player.battle.target, kMonster);
  // Three seconds stay below the four after which a missing answer is given up, so no second blow
  // may start in this time.
  pass(.1, 30);
  EXPECT_FALSE(strikes()) << "the server hasn't told how the first blow went";
  // Takes the place of the server's answer, which frees the player for the next blow.
  player.AttackTimeReset();
  pass(.1, 2);
  EXPECT_TRUE(strikes());
  // Empties the manager while the fight goes on, as if the monster had vanished. The player has to
  // let go of an id that nobody answers to.
  MonsterManager::Instance()->initialize();
  player.AttackTimeReset();
  pass(.1, 30);
  EXPECT_EQ(player.battle.target, -1);
}

TEST_F(PlayerFight, goesOnForWhatItsPartyHasClaimed) {
  featureConfig().is_Monster_tage_loose = 1;
  // The party's id equals the monster's monopoly, so the claim is the player's own. The target
  // then stays 5 and doesn't fall back to 4, the one it grew from.
  people().partyID = [] { return 76; };
  monster.monopoly = 76;
  monster.regrownFrom = 4;
  player.setM_useSkill(1, 1);
  pass(.1, 2);
  EXPECT_EQ(player.battle.target, kMonster);
}

TEST_F(PlayerFight, turnsFromTheDeadToWhoBites) {
  constexpr int32 kOther = 6;
  auto& other = SceneObject::create("other").add<Monster>();
  other.m_position = {10, 0, 12};
  // Distances for aiming are measured from this hook, so it has to follow the player of the test.
  surroundings().player = [this] { return player.m_position; };
  player.battle.isAutomatic = true;
  player.battle.target = kMonster;
  monster.isAlive = false;
  // AutoTarget returns true only if the skill can go off at the present aim. Here the aim is dead
  // and there is no other, so it returns false and leaves the aim alone.
  EXPECT_FALSE(AutoTarget(Skill::TYPE1_PHYSICAL));
  EXPECT_EQ(target().id, kMonster) << "nobody else is there";
  MonsterManager::Instance()->add(kOther, other);
  // The bite changes battle.target because the one fought so far is dead. The aim is set back to
  // the corpse afterwards, so that AutoTarget has to find the new one by itself.
  player.Damaged(kOther);
  EXPECT_EQ(player.battle.target, kOther);
  target().choose(Target::MONSTER, kMonster);
  EXPECT_FALSE(AutoTarget(Skill::TYPE1_PHYSICAL)) << "the first press aims";
  EXPECT_EQ(target().id, kOther);
  EXPECT_TRUE(AutoTarget(Skill::TYPE1_PHYSICAL));

  auto& idle = SceneObject::create("idle").add<Monster>();
  // This one is 15 units from the player and the other is 2, so the search has to choose by
  // distance and not by the order in which they were added.
  idle.m_position = {10, 0, 25};
  MonsterManager::Instance()->add(kOther + 1, idle);
  target().choose(Target::MONSTER, kMonster);
  EXPECT_EQ(getNearTargetEnemy()->uuid, kOther) << "the next one from a corpse is the nearest";
}

/// On the way there somebody else bites.
TEST_F(PlayerFight, usesItsSkillOnWhomItWasMeantFor) {
  constexpr int32 kOther = 6, kSkill = 5001;
  auto& other = SceneObject::create("other").add<Monster>();
  other.m_position = {10, 0, 12};
  MonsterManager::Instance()->add(kOther, other);
  player.battle.isAutomatic = true;
  player.setM_useSkill(kSkill, 1);
  ASSERT_EQ(player.cast.wanted, kSkill);
  // The bite arrives while the skill still waits in cast.wanted. The aim must stay, as the skill
  // goes to whatever is aimed at when the player arrives, but the fight after it may turn to the
  // biter.
  player.Damaged(kOther);
  EXPECT_EQ(target().id, kMonster);
  EXPECT_EQ(player.battle.target, kOther) << "whom it fights afterwards";
}

/// On the way there a stranger strikes first.
TEST_F(PlayerFight, keepsNoSkillForWhomeverItAimsAtNext) {
  player.setM_useSkill(5001, 1);
  // Monster 5 grows anew as 6 and is claimed by 76, to whom the player doesn't belong. The news is
  // only stored here, and the next call brings it into the scene.
  customer().part<NativeMonsterManager>().MonsterRegrowth({kMonster, kMonster + 1, 76});
  NativeConnection::getMonsterDataFromNative();
  EXPECT_EQ(target().id, -1);
  // Had the skill been kept, it would go off at the next monster that the player chooses.
  EXPECT_EQ(player.cast.wanted, 0);
}

TEST_F(PlayerFight, runsNoFartherForWhomOthersHaveClaimed) {
  player.setM_useSkill(1, 1);
  pass(.1, 2);
  ASSERT_TRUE(player.walk.goal);
  customer().part<NativeMonsterManager>().MonsterRegrowth({kMonster, kMonster + 1, 76});
  NativeConnection::getMonsterDataFromNative();
  // The aim goes with the news, but the goal of the walk is dropped in the player's next update,
  // so one frame has to pass.
  pass(.1);
  EXPECT_FALSE(player.walk.goal);
}

/// It goes for the one that the claimed one grew from, which isn't there any more.
TEST_F(PlayerFight, walksUpToWhomOthersHaveClaimedWhereThatIsAllowed) {
  featureConfig().is_Monster_tage_loose = 1;
  monster.monopoly = 76;
  monster.regrownFrom = kMonster - 1;
  player.setM_useSkill(1, 1);
  // Twenty frames are enough for the whole way. A place beyond z = 15 shows that it kept walking
  // although the aim is claimed by others and monster 4 doesn't exist.
  pass(.1, 20);
  EXPECT_GT(player.m_position.z, 15);
}

TEST_F(PlayerFight, waitsForALostAnswerFourSeconds) {
  // One unit away is within reach, so the blow starts in the first frame and the waiting can be
  // counted from there.
  monster.m_position = {10, 0, 11};
  player.setM_useSkill(1, 1);
  pass(.1);
  ASSERT_TRUE(strikes());
  // 39 frames since the start make 3.9 s, just below the limit. The four after them make 4.3 s,
  // just above it.
  pass(.1, 38);
  EXPECT_FALSE(strikes());
  pass(.1, 4);
  EXPECT_TRUE(strikes());
}

TEST_F(PlayerFight, givesUpWhenItDiesAndGetsUpWhenItLivesAgain) {
  player.setM_useSkill(1, 1);
  player.setHP(0);
  // Both the fight and the aim end within setHP(0), before any frame passes.
  EXPECT_EQ(player.battle.target, -1);
  EXPECT_EQ(target().id, -1);
  pass(.1, 3);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::LIE_DOWN);
  player.setHP(1);
  pass(.1, 2);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::STAND);
  player.getAvatar().m_mtra = EMOTION;  // it waves, which is the third action there
  // The index alone can't tell an emotion's motion from lying down, as both have the same number
  // here. Dying has to change the kind of motion as well, even where the index already fits.
  player.getAvatar().m_animIndex = action::LIE_DOWN;
  player.setHP(0);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::LIE_DOWN);
  EXPECT_FALSE(player.getAvatar().IsEmotionMtra());
}

TEST_F(PlayerFight, liesStunnedUntilThatIsOver) {
  SceneObject::create("skills").add<SkillManager::Keeper>();
  monster.m_position = {10, 0, 11};
  player.setM_useSkill(1, 1);
  pass(.1);
  ASSERT_TRUE(strikes());
  Buff stun;
  stun.category = Buff::ABNORMAL_STAN;
  SkillManager::addBuff(std::make_shared<Buff>(stun), false);
  // The stun doesn't cut the blow short. The player lies down once the blow is over, for which 1.5
  // s are enough.
  pass(.1, 15);  // the blow goes on
  EXPECT_EQ(player.getAvatar().m_animIndex, action::LIE_DOWN);
  player.InputMove(0, 1);
  pass(.1, 3);
  EXPECT_EQ(player.m_position.z, 10);
  // The stick is let go before the stun ends. Otherwise the player would walk off at once and not
  // be seen standing.
  player.InputMove(0, 0);
  SkillManager::deleteBuff(Buff::ABNORMAL_STAN);
  pass(.1, 2);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::STAND);
}

TEST_F(PlayerFight, liesAsLongAsAScriptWantsIt) {
  bool isLed = true;
  // The hook reads the local flag through a reference, so clearing the flag below ends the script
  // without setting the hook again.
  surroundings().isScriptRunning = [&] { return isLed; };
  player.stageFight(true);
  player.setScriptEmotion(action::LIE_DOWN);
  pass(.1, 30);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::LIE_DOWN);
  isLed = false;
  pass(.1, 2);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::STAND);
}

/// Skills that move whoever uses them within the next frames.
struct Dashes : PlayerFight {
  // Hides the pass() of the walk for tests of this fixture. The delayed effects run after the
  // player's update, so what they do to its position is the last word in each frame.
  void pass(double seconds, int frames = 1) {
    for (int i = 0; i < frames; ++i) {
      PlayerFight::pass(seconds);
      near.delayedEffects.update();
    }
  }
  VicinageManager& near = SceneObject::create("near").add<VicinageManager>();
};

TEST_F(Dashes, takeTheirTime) {
  // The effect is due after 500 ms: four frames of .1 s leave the player alone, and the fifth puts
  // it six units ahead in one go.
  near.delayedEffects.add(customer().loginAvatarUuid, 500, BanderSnatch{{10, 0, 10}, 6, 0});
  pass(.1, 4);
  EXPECT_EQ(player.m_position.z, 10);
  pass(.1);
  EXPECT_EQ(player.m_position.z, 16) << "gone, and there";

  // The run starts from the place given in the effect, not from z = 16 where the player stands
  // now. It covers .8 in a frame of .03 s, hence 10.8 after the first one. Five frames would lead
  // to 14, but it counts as arrived after four steps, at 13.2.
  near.delayedEffects.add(customer().loginAvatarUuid, 3000, SchnellFang{{10, 0, 10}, 4, 0});
  pass(.03);
  EXPECT_NEAR(player.m_position.z, 10.8, .01);
  EXPECT_TRUE(near.delayedEffects.movesPlayer());
  pass(.03, 4);
  EXPECT_EQ(player.getAvatar().m_animIndex, action::ATTACK) << "it has arrived, and strikes";
  EXPECT_NEAR(player.m_position.z, 13.2, .01);
}

TEST_F(Dashes, keepOthersWhereTheyHaveArrived) {
  constexpr int32 kOther = 77;
  auto hear = [&] {
    // Reports the neighbour at 10, 10 each time it is called, as 2560 / 256 is 10. After a dash
    // that is an old place.
    near.setVicinageData({.uuid = kOther}, {.uuid = kOther, .x = 2560, .z = 2560, .hp = 255}, -1);
  };
  hear();
  auto& other = *near.getVicinage(kOther);
  other.m_rotation.y = 30;
  warp(kOther, {{10, 0, 10}, 4, 0});
  EXPECT_EQ(other.m_position.z, 14);
  EXPECT_EQ(other.m_rotation.y, 30) << "it still faces what it strikes";

  near.delayedEffects.add(kOther, 3000, SchnellFang{{10, 0, 10}, 4, 0});
  pass(.03, 3);
  // Three frames of .8 have led it to about 12.4 when the old place is reported again. If that
  // were believed, it would walk back to z = 10.
  hear();
  EXPECT_GT(other.m_movePoint.z, 12) << "the server's news are older than the run";
}

TEST_F(Dashes, endWithTheirUser) {
  // Set by hand, as whoever starts the knock would do. The effect clears it when it ends, so it
  // also has to do so when its user dies on the way.
  player.walk.isKnocking = true;
  near.delayedEffects.add(customer().loginAvatarUuid, 700, FlashKnock{{10, 0, 10}, 0});
  pass(.1);
  EXPECT_GT(player.m_position.z, 10);
  player.setHP(0);
  pass(.1);
  EXPECT_FALSE(player.walk.isKnocking) << "or it could never walk again";
  EXPECT_FALSE(near.delayedEffects.movesPlayer());
}

/// Of each kind of check one whose edge matters.
TEST_F(PlayerFight, refusesSkillsThatCanOnlyFail) {
  SceneObject::create("skills").add<SkillManager::Keeper>();
  auto& status = player.status;
  // The limits are met exactly where that matters: 7434 is allowed at a maxMP of 1000 and refused
  // at 999.
  status = {.bLevel = 50, .bJobs = 34, .bHP = 250, .maxHP = 1000, .maxMP = 1000};
  const struct {
    int32 skill, level;
    std::function<void()> change;
    bool before, after;
  } cases[] = {
      {7323, 1, [] { SkillManager::setGauge(Gauge::SoulPower, 25); }, false, true},
      {7433, 1, [] { SkillManager::setGauge(Gauge::StarArtsStock, 10); }, false, true},
      {7434, 1, [&] { status.maxMP = 999; }, true, false},
      {7515, 1, [] { customer().part<PlayerStatus>().pay(-100); }, false, true},
      {7398, 1, [] {}, true, true},
      {1, 1, [] {}, true, true},
  };
  // The cases share one player and their changes stay, so their order counts: each skill is
  // checked, then its change is made, then it is checked again.
  for (const auto& [skill, level, change, before, after] : cases) {
    EXPECT_EQ(CheckIsSkillUseableAndDisplayMessage(player, skill, level), before) << skill;
    change();
    EXPECT_EQ(CheckIsSkillUseableAndDisplayMessage(player, skill, level), after) << skill;
  }
  // The job to check for is the last argument. The status keeps its 34 all the while, and still 36
  // is accepted.
  EXPECT_FALSE(isSkillAvailable(player, 7413, 1, 34));
  EXPECT_TRUE(isSkillAvailable(player, 7413, 1, 36));
}

TEST_F(PlayerFight, usesThePhrasesSkillsOneAfterAnother) {
  featureConfig().isUseFixedPhraseUseSkill = 1;
  SceneObject::create("skills").add<SkillManager::Keeper>();
  auto& party = customer().part<Party>();
  party.members = {
      {.playeruuid = customer().loginAvatarUuid}, {.playeruuid = 76}, {.playeruuid = 77}};
  // Of the two others only 77 has a place nearby. 76 is in the party but can't be aimed at.
  customer().part<Neighbours>().SetPosition({.uuid = 77});
  Skill heal;
  heal.m_skillID = 5002, heal.m_skillLv = 3, heal.m_Type1 = Skill::TYPE1_SUPPORT;
  SkillManager::addSkill(std::make_shared<Skill>(heal));
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_INVIT;
  player.setM_useSkill(5002, 2);
  EXPECT_EQ(player.cast.wanted, 0) << "islands know no skills";
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_GAME;
  auto& phrases = player.phraseSkills;
  // The skill was learned at level 3, so an entry for level 4 is refused when it is added and not
  // only when its turn comes.
  phrases.setAutomaticSkill(heal, 4, AutomaticSkillUse::TARGET_ME);
  EXPECT_TRUE(phrases.empty()) << "not learned that far";
  // Four entries are queued: one that leads to 77, one for a member who doesn't exist, and two for
  // the player itself. The second of these is left over, for the check that walking clears the
  // queue.
  for (int32 whom : {AutomaticSkillUse::TARGET_PT1, AutomaticSkillUse::TARGET_PT3,
                     AutomaticSkillUse::TARGET_ME, AutomaticSkillUse::TARGET_ME})
    phrases.setAutomaticSkill(heal, 2, whom);

  phrases.Update(player);
  EXPECT_EQ(target().id, 77);
  EXPECT_EQ(player.cast.wantedLevel, 2);
  pass(1.9);
  phrases.Update(player);
  EXPECT_EQ(target().id, 77) << "two seconds lie between them";
  // Brings the time since the first skill to 2.1 s, just past the pause of two seconds.
  pass(.2);
  // An entry without anybody to aim at uses up one call but starts no pause, so the next call can
  // go on to the player itself without any time in between.
  phrases.Update(player);  // the third member isn't there
  phrases.Update(player);
  EXPECT_EQ(target().type, Target::SELF);
  EXPECT_FALSE(phrases.empty());
  player.InputMove(0, 1);
  phrases.Update(player);
  EXPECT_TRUE(phrases.empty()) << "the player wants to go";
}

TEST_F(PlayerFight, goesOnCastingWhenItDashes) {
  player.cast.skill = Skill{};
  player.cast.skill->m_skillID = 5002;
  player.cast.target = kMonster;
  player.useDash();
  // A dash has a delay of its own to start, and doing so must not reset the rest of the cast.
  EXPECT_GT(player.cast.delay.left, 0);
  EXPECT_EQ(player.cast.skill->m_skillID, 5002);
  EXPECT_EQ(player.cast.target, kMonster);
}

TEST_F(PlayerFight, keepsItsAimWhereItMayNotMove) {
  EXPECT_FALSE(CameraScene::now().mayNotMove);
  serverBStatus()[size_t(Bonus::bNotMove)] = 1;
  EXPECT_TRUE(CameraScene::now().mayNotMove);
}

TEST_F(PlayerFight, waitsBetweenItems) {
  serverBStatus()[size_t(Bonus::bAddItemDelay)] = 10;
  serverBStatus()[size_t(Bonus::bAddItemDelayRate)] = 50;
  player.setItemDelay(Player::SUCCESS);
  // The rate is a percentage: 50 makes 7500 out of 5000.
  EXPECT_EQ(player.itemDelay.left, 7500);
  player.setItemDelay(Player::EQUIP);
  EXPECT_EQ(player.itemDelay.left, 7500);
  serverBStatus()[size_t(Bonus::bAddItemDelayRate)] = -100;
  player.setItemDelay(Player::CROSSFIRE);
  // A rate of -100 would leave no wait at all, but it never falls below 1000.
  EXPECT_EQ(player.itemDelay.left, 1000);
}

struct PlayerClothes : PlayerWalk {
  PlayerClothes() {
    DBAccess::Instance().OpenDB();
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "CREATE TABLE ItemMaster (ItemID,Name,Type,BuyPrice,SellPrice,Attack,Defence,Range,Slot,"
        "Level,Model,Texture,Mode,Comment);\n"
        "INSERT INTO ItemMaster (ItemID,Name,Type) VALUES (1,'Shirt',20);\n"
        "INSERT INTO ItemMaster (ItemID,Name,Type) VALUES (2,'Hat',36);\n"
        "INSERT INTO ItemMaster (ItemID,Name,Type) VALUES (3,'Sword',19);\n")));
    // The bag tells items apart by uuid, and that is what EquipItem and m_equipUUID hold. The id
    // only leads to the row in ItemMaster, whose Type decides where the item is worn.
    customer().part<ItemBag>().set({{.id = 1, .uuid = 11},
                                    {.id = 2, .uuid = 12},
                                    {.id = 3, .refine = 5, .star = 7, .uuid = 13}});
  }
};

TEST_F(PlayerClothes, areNamedToGameMastersWhenNobodyKnowsThem) {
  // The ordinary player has to come first, as becoming a game master isn't undone. The skill is
  // refused both times, but only the game master gets a line about it, so the log holds 0 lines
  // and then 1.
  for (bool isMaster : {false, true}) {
    if (isMaster) becomeGameMaster();
    EXPECT_FALSE(CheckIsSkillUseableAndDisplayMessage(player, 7510, 1));
    for (int i = 0; i < 20; ++i) textLog().pass(100);
    EXPECT_EQ(textLog().GetLogList().size(), size_t(isMaster));
  }
}

TEST_F(PlayerClothes, goOnWhereTheyBelong) {
  for (int32 item : {11, 12, 13}) EXPECT_TRUE(player.EquipItem(item)) << item;
  EXPECT_FALSE(player.EquipItem(14)) << "it isn't in the bag";
  EXPECT_EQ(player.m_equipUUID, (std::array{11, 12, 13, 0, 0, 0, 0, 0, 0}));
  // The name is followed by the refinement and the star's title, each set off by an @.
  EXPECT_EQ(player.getEquipItemNameDetail(2), "Sword@+5@☆異端 Lv2");
  EXPECT_FALSE(player.wear(Morva_Avatar::DECORATION, 12)) << "the hat is on the head already";
  // While a cast is running nothing can be put on, not even what is worn already.
  player.cast.time.start(100);
  EXPECT_FALSE(player.EquipItem(11));
}

TEST_F(PlayerClothes, stayOnThoughTheServerAnswersAnEarlierChange) {
  using enum EquipChangePacket::eEquip;
  auto& told = customer().part<Equipment>().worn.itemuuid;
  for (int32 item : {11, 12}) EXPECT_TRUE(player.EquipItem(item));
  // The server has answered the shirt but not yet the hat, whose place is still 0. That 0 is older
  // than the player's wish, so the hat stays on.
  told[EQ_BODY] = 11;
  player.getEquipList();
  EXPECT_TRUE(player.isEquipItem(12));
  // Confirms the hat and ends the waiting for it. The same 0 two lines below is therefore a real
  // change and takes it off.
  told[EQ_APPEND] = 12;
  player.getEquipList();
  told[EQ_APPEND] = 0;
  player.getEquipList();
  EXPECT_FALSE(player.isEquipItem(12)) << "from then on the server has its will";
  EXPECT_TRUE(player.EquipItem(12));
  // Drops what still waits for an answer and takes the server's state as it is, so the hat just
  // put on is gone again.
  player.wearWhatServerSays();
  EXPECT_FALSE(player.isEquipItem(12)) << "it may refuse";
}

TEST_F(PlayerClothes, stayWhenTheyAreShownAnew) {
  // Comes before playerSide() is used, as in the other test that calls it, so that the calls reach
  // this player.
  introducePlayer();
  player.wear(Morva_Avatar::ARMOR, 11);
  playerSide().reloadEquipment();
  EXPECT_EQ(player.m_equipUUID[Morva_Avatar::ARMOR], 11) << "the server hasn't heard of it yet";
}

TEST_F(PlayerClothes, areReplacedWhenTheyAreGone) {
  player.m_equipUUID = {11, 99, 13};  // the hat was sold
  // The result tells whether anything was changed. The 99 isn't in the bag and is replaced by the
  // hat 12. A second call finds nothing to do, so a caller that repeats it comes to an end.
  EXPECT_TRUE(player.CheckEquipmentAndFix());
  EXPECT_EQ(player.m_equipUUID, (std::array{11, 12, 13, 0, 0, 0, 0, 0, 0}));
  EXPECT_FALSE(player.CheckEquipmentAndFix());
  player.m_equipUUID = {11, 0, 13, 0, 12};  // the only hat is a decoration
  EXPECT_FALSE(player.CheckEquipmentAndFix()) << "or client and server would go on for ever";
}

struct Emotions : testing::Test {
  Emotions() {
    clock().stop();
    // DATA_END closes an emotion. Within one, a later animationOrder replaces an earlier one, so
    // the 99 has no effect. A list that ends in a comma goes on in the next line, and what follows
    // // is skipped.
    motionManager().emotions.read(
        {"emotionFileList=0",
         "emotionFileAndIDPairList=3:0:3,4:0:4,"
         "14:0:14,15:0:15,16:0:16 // all",
         "animationOrder=99", "shortcutEmotionID=0", "animationOrder=14,15[LOOP],16", "DATA_END",
         "shortcutEmotionID=1", "animationOrder=3", "sealID=1", "DATA_END"});
  }
  void pass(int frames) {
    while (frames--) stepFrame(.1), avatar.AnimUpdate();
  }
  Morva_Avatar& avatar = ModelFactory::Instantiate<Morva_Avatar>();
};

TEST_F(Emotions, goFromStageToStageAndRepeatUntilTheNextIsWanted) {
  EXPECT_TRUE(avatar.SetEmotionWithShortcutID(0));
  EXPECT_TRUE(avatar.isSitDownMotionBegin());
  // Five seconds are far longer than the first motion, and the second one loops, so it is still in
  // its middle stage however long this lasts.
  pass(50);
  EXPECT_TRUE(avatar.isSitDownMotionMiddle());
  // The result is false because emotion 1 isn't started. The call only lets the loop run out, and
  // five frames later the last motion plays.
  EXPECT_FALSE(avatar.SetEmotionWithShortcutID(1)) << "it asks for the next stage";
  pass(5);
  EXPECT_TRUE(avatar.isSitDownMotionEnd());
  pass(12);
  EXPECT_FALSE(avatar.hasEmotion());
  EXPECT_EQ(avatar.m_mtra, NORMAL);

  EXPECT_TRUE(avatar.setEmotionWithEmotionID(4)) << "a motion that belongs to no emotion";
  EXPECT_FALSE(avatar.hasEmotion());
  EXPECT_EQ(avatar.m_animIndex, 4);
}

TEST_F(Emotions, areLearnedFromScripts) {
  auto& table = motionManager().emotions;
  EXPECT_FALSE(table.CheckIsShortcutEmotionUseable(16));
  // The flag's value is read bit by bit from emotion 16 on. 5 is 101 in binary, so the bits for 16
  // and 18 are set and the one for 17 isn't.
  customer().part<ScriptState>().flags = {{8501, 5}};
  EXPECT_TRUE(table.CheckIsShortcutEmotionUseable(16));
  EXPECT_TRUE(table.CheckIsShortcutEmotionUseable(18));
  EXPECT_FALSE(table.CheckIsShortcutEmotionUseable(17));
}

TEST_F(PlayerFight, walksToAMonsterForAnEmotionThatUsesASkill) {
  DBAccess::Instance().OpenDB();
  DBAccess::Instance().ExecSQL(asBytes(std::string_view(
      "CREATE TABLE SkillMaster (SkillOldID, SkillID, SkillName, BaseMP, AddMp, Element, Range,"
      " CoolTime, Wide, Invoke, Weapon, Target, EffectID, EffectType, Sound, Comment);\n"
      "INSERT INTO SkillMaster (SkillID, Range, CoolTime) VALUES (8502, 3, 10);\n")));
  // Here the animationOrder stands before its shortcutEmotionID, which works as well, since both
  // belong to the same emotion until DATA_END.
  motionManager().emotions.read({"emotionFileList=0", "emotionFileAndIDPairList=3:0:3",
                                 "animationOrder=3", "shortcutEmotionID=1",
                                 "emotionUseSkill=[ID]8502,[ALLOW_TARGET]1", "DATA_END"});
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_EDIT;
  player.SetShortcutEmotion({.shortcutID = 1});
  EXPECT_TRUE(player.getAvatar().IsEmotionMtra()) << "on islands nobody uses skills";
  player.getAvatar().EndEmotion();
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_GAME;
  player.SetShortcutEmotion({.shortcutID = 1});
  EXPECT_FALSE(player.getAvatar().IsEmotionMtra());
  // The skill reaches 3 units and the monster is 8 away, so about 5 have to be walked first. That
  // takes seven frames, and ten leave some to spare.
  pass(.1, 10);
  EXPECT_TRUE(player.getAvatar().IsEmotionMtra());
}

TEST_F(PlayerWalk, breaksAnEmotionOffForThatOfASkill) {
  introducePlayer();
  motionManager().emotions.read({"emotionFileList=0", "emotionFileAndIDPairList=3:0:3,4:0:4",
                                 "shortcutEmotionID=0", "animationOrder=3", "DATA_END",
                                 "shortcutEmotionID=24", "animationOrder=4", "DATA_END"});
  player.SetShortcutEmotion({.shortcutID = 0});
  EXPECT_EQ(player.getAvatar().m_animIndex, 3);
  // No frame passes before the check: a skill's emotion replaces the running one at once, where
  // another shortcut would only ask for its next stage.
  playerSide().playEmotion(24);
  EXPECT_EQ(player.getAvatar().m_animIndex, 4);
}

struct People : testing::Test {
  People() { clock().stop(); }
  // Takes x in whole units. In 256ths it has to fit into 16 bits, so x must stay below 256.
  void see(int32 uuid, uint16 x) {
    near.setVicinageData({.uuid = uuid}, {.uuid = uuid, .x = uint16(x * 256), .hp = 255}, -1);
  }
  VicinageManager& near = SceneObject::create("near").add<VicinageManager>();
};

TEST_F(People, comeWalkAndGo) {
  near.initialize();
  see(7, 10);
  see(7, 12);
  EXPECT_EQ(near.getVicinageArray().size(), 1u);
  // The second report makes no second neighbour and doesn't move the first one at once. It only
  // sets where to walk, and the frames below cover the two units.
  EXPECT_EQ(near.getVicinage(7)->m_position.x, 10);
  for (int i = 0; i < 5; ++i) stepFrame(.1), near.update();
  EXPECT_EQ(near.getVicinage(7)->m_position.x, 12);
  near.removeVicinage(7);
  EXPECT_FALSE(near.getVicinage(7));
}

TEST_F(People, standAtTheStartOfAnIslandThatHasClosedTheirPlace) {
  // One row of 60 cells, free up to x = 39 and closed from 40 on. A neighbour reported at x = 50
  // is therefore inside the wall.
  Bytes cells(60, 200);
  std::fill(cells.begin() + 40, cells.end(), uint8());  // a wall
  auto& area = SceneObject::create("area").add<AreaManager>();
  area.ground = Ground({HeightMap(GroundCells{60, 1, std::move(cells)})});
  surroundings().groundHeight = [](float, float) { return 1; };
  surroundings().player = [] { return Vector3{48, 5, 0}; };
  // Away from islands the reported place is kept although it is closed, with the player's height
  // of 5 and not the ground's 1.
  see(7, 50);
  EXPECT_EQ(near.getVicinage(7)->m_position, (Vector3{50, 5, 0}))
      << "the field stays as it is, and nobody stands on top of a tree";
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_INVIT;
  see(8, 50);
  const Vector2 start = AreaManager::Instance()->getStartPoint();
  EXPECT_EQ(near.getVicinage(8)->m_position, (Vector3{start.x, 1, start.y}));
  constexpr int32 kInTheWay = 1;
  // Something is built on the free cell at x = 30. The neighbour keeps its place, and its height
  // is that of the map's file without the building.
  area.ground.getHeightMap().setHmapAdd(30, 0, kInTheWay);
  see(9, 30);
  EXPECT_EQ(near.getVicinage(9)->m_position, (Vector3{30, area.ground.getFileHeight(30, 0), 0}))
      << "on the land, whatever was built there";
}

TEST_F(People, goOnceTwoCallsHaveMissedThem) {
  auto& told = customer().part<Neighbours>();
  const auto tell = [&] {
    told.SetPosition({.uuid = 7});
    told.SetVicinageFigure({.uuid = 7, .name = "Ada"});
    NativeConnection::getVicinagePositionFromNative();
  };
  // Reports the neighbour as gone, fetches the news once and tells whether it has vanished. One
  // miss isn't enough, and being told of it again in between starts the count anew.
  const auto miss = [&] {
    told.leave(7);
    NativeConnection::getVicinagePositionFromNative();
    return !near.getVicinage(7);
  };
  tell();
  EXPECT_FALSE(miss());
  tell();
  EXPECT_FALSE(miss()) << "it was back in between";
  EXPECT_TRUE(miss());
}

TEST_F(People, whoLeaveAndReturnBetweenTwoCallsAreNoLongerDisguised) {
  auto& told = customer().part<Neighbours>();
  const auto come = [&] {
    told.SetPosition({.uuid = 7});
    told.SetVicinageFigure({.uuid = 7, .name = "Ada"});
  };
  const auto show = [&] {
    NativeConnection::getVicinagePositionFromNative();
    NativeConnection::getPlayerFigureFromNative();
  };
  come();
  told.find(7)->disguise.SetMagicalModelNo(3);
  show();
  EXPECT_FALSE(near.getVicinage(7)->guise().isItself());
  // Leaves and comes back before the scene fetches anything, so the scene never sees it missing.
  // The old disguise has to go all the same.
  told.leave(7);
  come();
  show();
  EXPECT_TRUE(near.getVicinage(7)->guise().isItself());
}

TEST_F(People, areShownNearestFirstWhenTheyAreMany) {
  near.initialize();
  near.SetDrawPlayerSetting(0);
  near.SetDrawFlag(true);
  customer().part<Party>().add({.playeruuid = 20});
  for (int32 uuid = 10; uuid <= 20; ++uuid) see(uuid, uint16(uuid));
  near.drawCharaType = VicinageManager::TYPE_NAME;
  stepFrame(.1), near.update();
  for (int32 uuid = 10; uuid <= 20; ++uuid) {
    // This setting leaves room for three: 10, 11 and 12 are the nearest, as x equals the uuid. 20
    // is the farthest but is shown as a member of the party. Names don't count towards the limit.
    const bool isShown = uuid < 13 || uuid == 20;
    EXPECT_EQ(near.getVicinage(uuid)->GetVisible(), isShown) << uuid;
    EXPECT_TRUE(near.getVicinage(uuid)->GetNameVisible()) << uuid;
  }
  // False is the value that leaves only the party on show: 10 loses its name, and the nearest to
  // aim at becomes 20 although others stand closer.
  near.drawPartyOnly = false;
  stepFrame(.1), near.update();
  EXPECT_FALSE(near.getVicinage(10)->GetNameVisible());
  EXPECT_TRUE(near.getVicinage(20)->GetVisible());
  EXPECT_EQ(near.getNearestVicinageMinDistance({}, -1)->uuid, 20)
      << "nobody aims at whom they don't see";
}

TEST_F(People, areChosenByTheSkillsForAPartyAlsoBehindTheCamera) {
  near.initialize();
  people().isPartyMember = [](int32) { return true; };
  see(20, 10);
  see(21, 12);
  // The nearer member is hidden, and the skill still has to choose it over 21, which is visible.
  // Ordinary aiming passes over whoever isn't shown.
  near.getVicinage(20)->SetVisible(false);
  Skill gift;
  gift.m_skillID = 7249, gift.m_Type1 = Skill::TYPE1_PARTY_SUPPORT;
  EXPECT_FALSE(AutoTarget(gift)) << "the first press only aims";
  EXPECT_EQ(target().id, 20);
  EXPECT_TRUE(AutoTarget(gift));
}

}  // namespace
}  // namespace morva
