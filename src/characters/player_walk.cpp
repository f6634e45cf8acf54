// Where the player's character goes: by the stick, by itself, or as a script wants it.
#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "characters/walk.h"
#include "engine/base/clock.h"
#include "foundation/ground_plane.h"
#include "skills/rules/bonus.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using namespace NativeConnection;

constexpr float kArrived = .5f;
constexpr int32 kFlashKnock = 7503;

/// Whom the character goes on striking while it walks; none for who has to stand for it.
Ref<Monster> foeOnTheWay(const Player& player) {
  if (featureConfig().isUseSniper_CombatMove != 1 || !player.IsUseMoveAttack()) return nullptr;
  const auto foe = monsterOf(player.battle.target);
  return foe && foe->isAlive ? foe : nullptr;
}

// Compares squares, which saves the root. A blow range of 2 and a size of 1 reach 3, so the limit
// is 9: a foe 3 along x and 1 along z gives 10 and is out of reach.
bool isInReach(const Player& player, const Monster& foe) {
  constexpr int32 kLongest = 16;
  const int32 reach = std::clamp(player.blowRange() + foe.size, 1, kLongest);
  return player.squaredDistance(foe.m_position) <= reach * reach;
}

}  // namespace

float Player::speedBonus() {
  const int32 percent = getbStatus(InCombatPlayer() ? Bonus::bBattleMoveSpped : Bonus::bMoveSpeed);
  // A malus stops at -100, where the factor is 0, so the character never walks backwards. A bonus
  // of 25 gives 1.25.
  return float(100 + std::max(percent, -100)) / 100;
}

int32 Player::squaredDistance(Vector3 place) const {
  // Each axis loses its fraction before it is squared, so a distance of 3.9 counts as 3 and 9 is
  // returned. Height plays no part.
  const auto x = int32(m_position.x - place.x), z = int32(m_position.z - place.z);
  return x * x + z * z;
}

void Player::InputMove(float x, float y) {
  if (surroundings().isWarping()) x = y = 0;
  setMoveValue(x, y);
}

// Turns stick input into a direction on the ground. Only real input cancels the target, wanted
// cast, goal and emotion; (0, 0) just stops the direction, and callers who want the rest gone
// clear it themselves.
void Player::setMoveValue(float x, float y) {
  constexpr int32 kRooted = -49;
  // Kept before any return and as the finger gave it, because CheckCanAutoMove asks for the stick
  // even when a script overrules it.
  walk.touchInput = {x, y};
  if (walk.isScripted) return;
  if (surroundings().isScriptRunning() || surroundings().hasHandsFull()) x = y = 0;
  if (x != 0 || y != 0) {
    const auto foe = foeOnTheWay(*this);
    // With a range bonus of -50 or lower and a living foe to strike on the way, the push is
    // ignored: direction, target and goal stay as they were.
    if (foe && getbStatus(Bonus::bRange) < kRooted) return;
    // Walking on keeps the target only while it can be struck from here.
    if (!foe || !isInReach(*this, *foe)) battle.target = -1;
    cast.wanted = 0;
    walk.goal.reset();
    emotion.wish.reset();
  }
  // The stick is meant as seen on the screen, so up is the camera's forward and not a fixed side
  // of the map.
  walk.way = fieldCamera().GetForword2() * y + fieldCamera().GetRight2() * x;
}

void Player::setMoveForcedStop() {
  onForcedStop();
  setMoveValue(0, 0);
}

void Player::halt() {
  setMoveValue(0, 0);
  walk.goal.reset();
}

// The step of each frame: decide whether the character may walk, let approach turn a goal into a
// direction, then go or stand. A character in a motion that allows neither walking nor striking on
// the way is halted.
void Player::Move() {
  if (needStop()) {
    if (_avatar->m_animIndex == action::WALK && !_avatar->IsEmotionMtra())
      setMtraAnime(action::KEEP, action::STAND);
    return;
  }
  const bool isFree =
      walk.isScripted || _avatar->IsEmotionMtra() || _avatar->m_animIndex <= action::WALK;
  // Such a character follows the stick but not a goal, as approach is called only for a free one.
  const bool strikesWalking = !isFree && featureConfig().isUseSniper_CombatMove == 1 &&
                              IsUseMoveAttack() && _avatar->isAttackMotion();
  if (!isFree && !strikesWalking) return halt();
  if (!isFree || !approach()) walk.knockTime = 0;
  auto near = VicinageManager::Instance();
  // A delayed effect is moving the character already, and a step or a correction of height would
  // work against it.
  if (near && near->delayedEffects.movesPlayer()) return;
  if (IsMove())
    go();
  else
    stand();
}

/// False when there is nowhere to go.
bool Player::approach() {
  if (!walk.goal) return false;
  const Vector2 at{m_position.x, m_position.z};
  // Within half a unit of the goal counts as there. With a monster chosen the goal moves on to
  // where that monster is now; otherwise the walk ends here.
  if (length(*walk.goal - at) < kArrived) {
    const auto foe = chosenMonster();
    if (foe && !walk.isScripted && !emotion.wish) {
      walk.goal = {foe->m_position.x, foe->m_position.z};
    } else {
      // A scripted walk ends exactly on its goal, not up to half a unit beside it, unless the goal
      // lies in a wall. This needs isScripted, so the flag is cleared afterwards.
      if (walk.isScripted && surroundings().groundHeight(walk.goal->x, walk.goal->y) < kWallHeight)
        m_position.x = walk.goal->x, m_position.z = walk.goal->y;
      walk.isScripted = false;
      // The goal becomes the character's own place, which makes the direction below zero.
      walk.goal = {m_position.x, m_position.z};
    }
  }
  walk.way = *walk.goal - Vector2{m_position.x, m_position.z};
  countKnock(walk.way);
  return true;
}

/// Who knows how knocks down a monster that it has run at for a while.
void Player::countKnock(Vector2 way) {
  constexpr int32 kRun = 1000, kDelay = 700;
  constexpr float kNear = 14;
  if (walk.isScripted || cast.wanted || _avatar->getWeaponType() != CLOW ||
      SkillManager::getSkillLvByID(kFlashKnock) < 1) {
    walk.knockTime = 0;
    walk.isKnocking = false;
    return;
  }
  walk.knockTime += clock().frameMilliseconds();
  // Needs more than a second of running and less than 14 units left. Whoever is still too far
  // keeps its time, and the knock comes as soon as it gets near.
  if (walk.knockTime <= kRun || length(way) >= kNear) return;
  walk.knockTime = 0;
  const auto foe = chosenMonster();
  auto near = VicinageManager::Instance();
  walk.isKnocking = foe && near;
  // From here until countKnock or a new map clears the flag, go takes no steps; the knock itself
  // follows after 700 milliseconds from the place and heading of now.
  if (walk.isKnocking)
    near->delayedEffects.add(customer().loginAvatarUuid, kDelay,
                             FlashKnock{m_position, m_rotation.y});
}

void Player::stand() {
  if (emotion.wish) {
    const auto wish = *emotion.wish;
    const auto skill = motionManager().emotions.skillOf(wish.shortcutID, wish.targetType);
    if (CheckEmotionUseSkill(wish, skill)) SetShortcutEmotion(wish);
    emotion.wish.reset();  // whoever has gone on isn't followed
    return;
  }
  walk.isScripted = false;
  walk.goal.reset();
  const float height = surroundings().groundHeight(m_position.x, m_position.z);
  // Closes half the gap to the ground on each call: 4 above it, then 2, then 1. Walls are left out
  // unless the height check is switched off.
  if (height < kWallHeight || featureConfig().isHmapCheckPos != 1)
    m_position.y = (m_position.y + height) / 2;
  idle();
  _guise.comeToRest();
}

/// Whoever stands for a while looks about, or stretches.
void Player::idle() {
  constexpr int32 kLong = 4000, kFirstGesture = 20, kGestures = 2;
  if (_avatar->m_animIndex == action::WALK && !_avatar->IsEmotionMtra())
    return setMtraAnime(action::KEEP, action::STAND);
  if (_avatar->m_mtra != NORMAL || _avatar->m_animIndex != action::STAND) return;
  if (surroundings().isScriptRunning()) emotion.idleTime = 0;
  emotion.idleTime += clock().frameMilliseconds();
  if (emotion.idleTime <= kLong) return;
  // The two lowest bits of the time serve as the dice. At 4017 they give 1, so gesture 21 is
  // played and the time falls to -3984, nearly eight seconds before the next. At 4018 they give 2,
  // nothing is played, and 17 is left.
  const int32 gesture = emotion.idleTime & 3;
  if (gesture < kGestures) {
    _avatar->setEmotionWithEmotionID(kFirstGesture + gesture);
    emotion.idleTime -= kLong;
  }
  emotion.idleTime -= kLong + 1;
}

// Takes one step along walk.way, which must not be zero, as it is divided by its length. A frame
// of 16 milliseconds covers 0.1225 units, and one of 100 or longer 0.765625.
void Player::go() {
  constexpr float kUnitsPerMillisecond = .00765625f;
  constexpr int32 kLongestFrame = 100;  // what is longer isn't made up for
  if (DoFromSitDown()) return;
  if (!_avatar->CheckIsCanMoveWhileEmotion()) return _avatar->SetForceNextAnim();
  if (walk.isKnocking) return;
  m_rotation.y = yawOf(walk.way) + 360;
  const int32 time = std::min(clock().frameMilliseconds(), kLongestFrame);
  float step = float(time) * kUnitsPerMillisecond;
  const bool hasFixedSpeed = surroundings().isWarping() || islandScene() != ISLAND_SCENE_GAME;
  const bool isLed = surroundings().isScriptRunning();
  // Warps and islands have one speed for everybody. Under a script the bonus counts only in
  // combat, and gmSpeed not at all.
  if (!hasFixedSpeed && (!isLed || InCombatPlayer())) step *= speedBonus();
  if (!hasFixedSpeed && !isLed) step *= walk.gmSpeed;
  const float left = length(walk.way);
  // With a goal the step is cut to what is left, so the character doesn't run past it and turn
  // back.
  if (walk.goal)
    step = std::min(step, left);  // the stick only points
  else if (step > 0)
    _autoMove->countStep(time);
  const Vector2 way = walk.way * (step / left);
  playerDivideMove(m_position.x + way.x, m_position.z + way.y);
  // Striking on the way keeps its own motion, which the walking one would break off.
  const bool strikes = IsUseMoveAttack() && _avatar->isAttackMotion();
  if (!strikes && !_avatar->CheckIsUseEmotionWhileWalking())
    setMtraAnime(action::KEEP, action::WALK);
  _guise.playOn(Guise::WALK);
}

/// Scripts lead over their own cells unseen, and nobody looks on islands.
WalkRules Player::walkRules() {
  const bool isSeen =
      islandScene() == ISLAND_SCENE_GAME && !walk.isScripted && !surroundings().isScriptRunning();
  return {.isFly = walk.isFly, .passed = isSeen ? &walk.passed : nullptr};
}

void Player::playerDivideMove(float x, float z) {
  const auto rules = walkRules();
  if (!isTransformMode()) {
    m_position = divideMove(m_position, {x, z}, rules);
    return;
  }
  // While transformed the step may leap; only a leap has a starting point, and that begins the
  // free run.
  const auto jump = divideMoveWithJumps(m_position, {x, z}, _transform->getFreeHight(), rules);
  m_position = jump.at;
  if (jump.from) _transform->setFreeRun(*jump.from, jump.at);
}

void Player::moveWarp(Vector3 place) {
  warp(*this, customer().loginAvatarUuid, place, walkRules());
}

// Moves to the goal only if the whole way can be walked. The position is left alone until then,
// and the cells noted during a failed try are taken off walk.passed again.
bool Player::landAt(Vector2 goal) {
  if (surroundings().groundHeight(goal.x, goal.y) > kHighestGround) return false;
  const size_t passed = walk.passed.size();
  const Vector3 end = divideMove(m_position, goal, walkRules());
  if (end.x != goal.x || end.z != goal.y) {
    walk.passed.resize(passed);
    return false;
  }
  UpdatePositionWithHeight(end.x, end.z);
  return true;
}

void Player::moveTwilightRaid(int32 monster) {
  constexpr float kFarthest = 4;
  const auto foe = monsterOf(monster);
  if (!foe) return;
  const Vector3 at = foe->m_position;
  const Vector2 way = SubXZ(at, m_position);
  const float beyond = std::min(float(foe->size), kFarthest);
  // Lands behind the monster, as far as its size but at most 4. From (6, 0) to one of size 2 at
  // (10, 0) the goal is (12, 0). The small least length keeps a character on the very same spot
  // from dividing by zero.
  const Vector2 goal = Vector2{at.x, at.z} + way * (beyond / std::max(length(way), 1e-3f));
  if (landAt(goal)) m_rotation.y += 180;
}

void Player::UpdatePositionWithHeight(float x, float z) {
  m_position = {x, surroundings().groundHeight(x, z), z};
}

// Only notes the goal; Move walks there over the coming frames, and until then setMoveValue leaves
// the direction alone.
void Player::setScriptMove(float x, float z) {
  walk.goal = {x, z};
  walk.isScripted = true;
}

void Player::SkipScriptMove() {
  if (!walk.isScripted) return;
  const Vector2 way = *walk.goal - Vector2{m_position.x, m_position.z};
  // With no way left there is no direction to face, so the heading stays.
  if (way != Vector2{}) m_rotation.y = yawOf(way) + 360;
  UpdatePositionWithHeight(walk.goal->x, walk.goal->y);
  reSetScriptMove();
}

void Player::reSetScriptMove() {
  if (!walk.isScripted) return;
  // Has to come before halt, since setMoveValue returns early during a scripted walk and the old
  // direction would remain.
  walk.isScripted = false;
  halt();
}

// Puts the character at the area's start and drops whatever belonged to the old map. Each wish is
// cleared singly, as the closing setMoveValue(0, 0) clears only the direction.
void Player::setNewMap() {
  if (auto area = AreaManager::Instance()) {
    const Vector2 start = area->getStartPoint();
    UpdatePositionWithHeight(start.x, start.y);
    m_rotation.y = area->getStartRotation();
  }
  cast.wanted = 0;
  phraseSkills.clearSkill();
  battle.target = -1;
  emotion.wish.reset();
  walk.goal.reset();
  walk.passed.clear();
  walk.isKnocking = false;
  _autoMove->AutoMoveStop();  // who is followed isn't here either
  setMoveValue(0, 0);
  setMtraAnime(NORMAL, action::STAND);
}

}  // namespace morva
