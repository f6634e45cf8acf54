// The player's character fights: when it walks to a monster, when it strikes, and how long it
// waits.
#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/skill_checks.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "net/packets/skill.h"
#include "net/requests/monster.h"
#include "net/requests/position.h"
#include "net/requests/skill.h"
#include "skills/rules/bonus.h"
#include "skills/rules/buffs.h"
#include "skills/rules/conditions.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/people.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

// battle.count runs in these frames, 30 to the second: 100 ms add 3, or 5 at the fast rate.
constexpr float kFramesPerMillisecond = .03f, kFastFramesPerMillisecond = .05f;
// Squared, since it is compared with squaredDistance(): 16 units away is 256.
constexpr int32 kNoticeDistance = 16 * 16;  // from which a monster's server knows who is coming

bool isStunned() { return SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN); }

/// Some skills let archers shoot on the way.
bool shootsWithTheWind(const Player& player) {
  return SkillManager::isFairyWind() && player.getWeaponType() == ItemDB::TYPE_BOW;
}

}  // namespace

void Player::say(const char* key) const {
  if (battle.showsErrors) textLog().say(MSG_ERROR, key);
}

void Player::tellPlace() const { PlayerMove(m_position.x, m_position.z); }

// Takes one branch per frame, in this order: a cast, a motion under way, a stun, the character's
// wishes, and last the wait for the server's answer. Among the wishes a wanted skill goes before
// the monster that it keeps striking.
void Player::Attack() {
  const int32 milliseconds = clock().frameMilliseconds();
  for (auto* wait : {&battle.delay, &cast.delay, &itemDelay}) wait->pass(milliseconds);
  if (!surroundings().isScriptRunning()) battle.isStaged = false;
  if (_avatar->m_animIndex == action::LIE_DOWN && !_avatar->IsEmotionMtra() && isAlive() &&
      !isStunned() && !battle.isStaged)
    recover();
  if (_avatar->m_animIndex == action::CAST && !_avatar->IsEmotionMtra()) {
    cast.time.left -= milliseconds;
    // A rest of exactly 0 lasts one more frame. With 10 ms left, a frame of 16 gives -6, which
    // becomes 0 and ends the cast.
    if (cast.time.left < 0) cast.time.left = 0, endCast();
    return;
  }
  // The casting motion is over or was broken off. Time left standing here would keep IsCasting()
  // true.
  cast.time.left = 0;
  if (battle.count != 0) {
    stepMotion(milliseconds);
  } else if (isStunned()) {
    // Only when it doesn't lie there yet, so the motion starts and the emotion is sent once and
    // not in each frame of the stun.
    if (_avatar->m_animIndex != action::LIE_DOWN || _avatar->IsEmotionMtra()) {
      _avatar->setMtraAnim(action::KEEP, action::LIE_DOWN);
      _avatar->m_animeTime = 0;
      SendLoopEmotion(0);
    }
  } else if (battle.answerWait < 1) {
    if (isTransformMode()) return;
    if (surroundings().isWarping()) return;  // the server may have the player elsewhere already
    if (cast.wanted) return useWanted();
    if (battle.target != -1) return strikeTarget();
    const bool isReady = _avatar->IsEmotionMtra() || _avatar->m_mtra == NORMAL ||
                         InCombatPlayer() || battle.isStaged;
    if (isReady) return;
    setNormalMotion();
    if (!target().isShown) target().unset();
    return;
  }
  // Reached only when no motion runs, so the wait for an answer counts from the end of the blow's
  // motion. Once it is below 1 the character goes on without an answer.
  battle.answerWait -= milliseconds;
}

/// It gets up again.
void Player::recover() {
  const bool isFought = InCombatPlayer();
  setMtraAnime(isFought ? int32(_avatar->getWeaponType()) : NORMAL, action::STAND);
  _avatar->m_animeTime = 0;
  if (isFought) battle.target = -1;
  battle.count = 0;
  cast.wanted = 0;
}

// The weapon stays out as long as battle.hits holds something. A call drops at most one hit, the
// oldest, once its monster is gone or 4 seconds have passed, so several old hits take several
// calls.
void Player::setNormalMotion() {
  constexpr double kRemembered = 4;  // seconds
  if (battle.hits.empty()) return setMtraAnime(NORMAL, action::STAND);
  setMtraAnime(action::KEEP, action::STAND);
  const auto& [monster, time] = battle.hits.front();
  if (!monsterOf(monster) || clock().frameTime() - time >= kRemembered) battle.hits.pop_front();
}

/// The motion of a blow or a skill goes on.
void Player::stepMotion(int32 milliseconds) {
  constexpr int32 kSkillThatEndsArmed = 7244;
  constexpr float kSecondBlow = 250;
  const auto time = float(milliseconds);
  // The end is noticed in the frame after count has reached it. Only then does the delay start,
  // with what was put into nextDelay when the blow began, so the time between blows is motion and
  // delay together.
  if (battle.count >= float(_avatar->getMotionTime())) {
    battle.count = 0;
    if (_avatar->isAttackMotion()) {
      battle.delay.start(battle.nextDelay);
      const bool endsArmed = cast.last == kSkillThatEndsArmed && _avatar->getWeaponType() == SWORD;
      setMtraAnime(endsArmed ? int32(SWORD) : action::KEEP, action::STAND);
    } else if (InCombatPlayer() || battle.isStaged) {
      setMtraAnime(action::KEEP, action::STAND);
    } else {
      setNormalMotion();
    }
    _avatar->m_animeTime = 0;
  } else if (_avatar->m_animIndex == action::ATTACK && SkillManager::isHiSpeed()) {
    // A motion of 60 frames takes 1200 ms like this instead of 2000.
    battle.count += time * kFastFramesPerMillisecond;
    _avatar->addHiSpeedAnimTime();
  } else {
    battle.count += time * kFramesPerMillisecond;
  }
  // The flag falls before the motion starts over, so it is repeated once. count begins with this
  // frame's share because 0 would mean that no motion runs.
  if (battle.strikesTwice && _avatar->m_animeTime > kSecondBlow) {
    battle.strikesTwice = false;
    _avatar->m_animeTime = 0;
    battle.count = time * kFramesPerMillisecond;
  }
}

/// False while an emotion has to end first.
bool Player::mayGoOn() {
  // The question has effects: who sits begins to stand up, and a looping emotion is told to end.
  // The caller gets false meanwhile and asks again in a later frame.
  if (DoFromSitDown()) return false;
  const auto* stage = _avatar->GetCurrentEmotionSet();
  if (stage && stage->isAnimationLoop) {
    _avatar->SetForceNextAnim();
    return false;
  }
  return _avatar->CheckIsCanMoveWhileEmotion();
}

int32 Player::blowRange() const {
  constexpr int32 kHampered = 3;
  const bool isHampered =
      SkillManager::isAbnormalExist(Buff::ABNORMAL_DARK) || SkillManager::isBarsark();
  const int32 reach = getWeaponRange();
  // The cap applies to the weapon and not to the bonus: hampered, a reach of 9 with a bonus of 2
  // becomes 3 + 2 = 5, while a reach of 1 stays 1.
  return (isHampered ? std::min(reach, kHampered) : reach) + getbStatus(Bonus::bRange);
}

void Player::strikeTarget() {
  constexpr int32 kLongest = 16, kGomaReach = 5, kRooted = -49, kAnswer = 4000;
  const int32 uuid = battle.target;
  const auto foe = monsterOf(uuid);
  if (!foe) {  // gone, or claimed by others. Where these may be struck, it goes on to them
    battle.target = -1;
    if (featureConfig().is_Monster_tage_loose != 1) halt();
    return;
  }
  if (!foe->isAlive) return void(battle.delayAfterSkill = 0);
  battle.delayAfterSkill = std::max(battle.delayAfterSkill - clock().frameMilliseconds(), 0);
  if (!mayGoOn()) return;
  // At a bonus of -50 or less it neither strikes nor gets a new goal, though the target is kept.
  if (getbStatus(Bonus::bRange) < kRooted) return;
  const bool isGoma = SkillManager::isGoma();
  // The monster's size counts towards the reach: size 2 and a range of 20 give 22, cut to 16.
  // Penalties can't bring it below 1.
  const int32 reach = std::clamp(foe->size + (isGoma ? kGomaReach : blowRange()), 1, kLongest);
  const bool isNear = squaredDistance(foe->m_position) <= reach * reach;
  const int32 weapon = _avatar->getWeaponType();

  if (isNear && battle.delay.left > 0) {
    if (!isGoma) halt();
    return;
  }
  if (isNear) {
    // Sent ahead of the blow, so the server hears first where the character stands.
    tellPlace();
    halt();
    // Apart from battle.delay, this wait holds back the blow alone: the character has already come
    // to a halt within reach.
    if (battle.delayAfterSkill > 0) return;
    AttackAnimation(*foe);
    // The request names regrownFrom only when the setting is on, the monster is claimed by a party
    // other than the player's, and regrownFrom isn't 0.
    const bool isLoose = featureConfig().is_Monster_tage_loose == 1 && foe->monopoly &&
                         foe->monopoly != people().partyID() && foe->regrownFrom;
    SendMonsterToAttack(isLoose ? foe->regrownFrom : uuid, SKILL_BLOW);
    foe->setAttackedSkill(SKILL_BLOW, 0);
    // Without automatic blows this one is the last. Its motion goes on all the same, since
    // stepMotion() needs only battle.count.
    if (!battle.isAutomatic) battle.target = -1;
    battle.answerWait = kAnswer;
    _guise.playOn(Guise::ATTACK);
    return;
  }
  // This may change battle.target, but foe is still the monster found above, and this frame's step
  // leads to that one.
  if (battle.delay.left == 0) approachFoe(*foe, uuid, /*onlyLoose=*/true);
  if (needStop()) return setMtraAnime(weapon, action::STAND);
  setMtraAnime(weapon, action::WALK);
  // Set anew in each frame, so the character follows a monster that moves.
  walk.goal = {foe->m_position.x, foe->m_position.z};
}

/// Tells the server once that the player goes for this monster.
void Player::approachFoe(const Monster& foe, int32 uuid, bool onlyLoose) {
  if (squaredDistance(foe.m_position) > kNoticeDistance) return;
  int32 noticed = uuid;
  if (foe.monopoly != 0) {
    const bool isLoose = !onlyLoose || featureConfig().is_Monster_tage_loose == 1;
    // For a claimed monster the notice goes out only if it can't be attacked itself, has a
    // regrownFrom to go for, and the current target hasn't been announced yet.
    if (foe.isAttackable() || !isLoose || !foe.regrownFrom || battle.target == battle.noticed)
      return;
    // Target and notice become the same number, which keeps later frames from announcing it again.
    noticed = battle.target = foe.regrownFrom;
  } else if (noticed == battle.noticed) {
    return;
  }
  battle.noticed = noticed;
  tellPlace();
  SendSkillPreparation({.targetUUID = noticed, .targetKind = SkillUsePacket::TK_Monster});
}

void Player::AttackAnimation(const Monster& foe) {
  // A motion under way isn't started over, and keeps the nextDelay that it began with.
  if (battle.count != 0) return;
  setMtraAnime(_avatar->getWeaponType(), action::ATTACK);
  _avatar->m_animeTime = 0;
  battle.nextDelay = blowDelay();
  LookAtTargetPosition(foe.m_position);
  // One frame's share, 0.48 for 16 ms, marks the motion as begun; at 0 Attack() would take the
  // character for free.
  battle.count = float(clock().frameMilliseconds()) * kFramesPerMillisecond;
}

int32 Player::blowDelay(bool strikes) const {
  constexpr int32 kParalysed = 600;
  const bool isParalysed = SkillManager::isAbnormalExist(Buff::ABNORMAL_PARALYSIS);
  // With useAspd at 15 a blow costs 1500 ms, and 2100 under paralysis. A deed that strikes nobody
  // costs 0 or 600.
  return (strikes ? status.useAspd * 100 : 0) + (isParalysed ? kParalysed : 0);
}

void Player::AttackTimeReset() {
  // The 4000 is kAnswer in strikeTarget(), and the two must change together: with 3700 left of the
  // wait, the lag is 300 ms.
  battle.lag = 4000 - battle.answerWait;
  battle.answerWait = 0;
}

bool Player::IsUseMoveAttack() const {
  return shootsWithTheWind(*this) || SkillManager::isGoma() || SkillManager::isMoveAttack();
}

bool Player::needStop() const {
  using namespace NativeConnection;
  // Comes first, so that no buff or transformation holds up a walk that a script wants.
  if (surroundings().isScriptRunning()) return false;
  if (islandScene() != ISLAND_SCENE_GAME) return false;  // there buffs rest
  if (_transform->isChanging() || SkillManager::CheckBuffLifeCharge()) return true;
  if (SkillManager::CheckBuffFastShot())
    return featureConfig().isUseSniper_CombatMove != 1 || !shootsWithTheWind(*this);
  return getbStatus(Bonus::bNotMove) != 0;
}

void Player::setM_useSkill(int32 id, int32 level) {
  // Only a skill that was accepted clears the queue of the phrases. After a refusal they go on.
  if (useSkill(id, level)) phraseSkills.clearSkill();
}

bool Player::useSkill(int32 id, int32 level) {
  using namespace NativeConnection;
  if (islandScene() != ISLAND_SCENE_GAME) return false;  // islands know no skills
  if (isTransformMode()) {
    textLog().say(MSG_ERROR, "transform_error_log"_text);
    return false;
  }
  if (featureConfig().isUseShortCutSkillCheck == 1 &&
      !CheckIsSkillUseableAndDisplayMessage(*this, id, level))
    return false;
  // The refusals stand above this, so a skill that fails them leaves the earlier wish untouched.
  cancelUseSkill();
  if (id == SKILL_BLOW)
    battle.target = target().id;
  else if (cast.delay.left < 1 && !IsCasting())
    cast.wanted = id, cast.wantedLevel = level;
  else
    say("not_reused"_text);
  emotion.wish.reset();
  target().isShown = false;
  return true;
}

void Player::dropWanted() {
  cast.wanted = 0;
  halt();
}

void Player::cancelUseSkill() {
  // dropWanted() also halts, so without a wanted skill a walking character must not get there.
  if (cast.wanted) dropWanted();
}

void Player::cancelBattleAction() {
  dropWanted();
  battle.target = -1;
  target().unset();
  if (auto near = VicinageManager::Instance())
    near->delayedEffects.removeEffect(customer().loginAvatarUuid);
  walk.isKnocking = false;
}

void Player::changeAutoAttack() {
  battle.isAutomatic = !battle.isAutomatic;
  // Written back because readOptions() sets isAutomatic from the options whenever the character is
  // initialized.
  options().AutoNormalAttackFlag = battle.isAutomatic ? Options::SETTING_ON : Options::SETTING_OFF;
  const auto state = battle.isAutomatic ? getRString("log_on"_text) : getRString("log_off"_text);
  textLog().say(MSG_INFO, "change_passive_skill"_text, getRString("auto_normal_attack"_text),
                state);
}

void Player::Damaged(int32 monster) {
  constexpr size_t kMost = 10;
  constexpr int32 kBareHands = 2;
  const auto foe = monsterOf(monster);
  if (!foe) return;
  // With ten remembered, further hits aren't noted until setNormalMotion() has dropped old ones.
  if (battle.hits.size() < kMost) battle.hits.push_back({monster, clock().frameTime()});
  // Who fights a living monster already keeps that target and its present motion.
  if (const auto fought = monsterOf(battle.target); fought && fought->isAlive) return;
  const int32 reach =
      foe->size + (getWeaponType() ? getWeaponRange() + getbStatus(Bonus::bRange) : kBareHands);
  // Doubling the square allows about 1.4 times the reach: for 3 it is 18, a distance of some 4.2.
  const bool isNear = squaredDistance(foe->m_position) <= 2 * reach * reach;
  if (battle.isAutomatic && isNear) {
    battle.target = monster;
    if (!target().isShown && !cast.wanted) {  // else the player means to do something to somebody
      target().choose(Target::MONSTER, monster);
      // Left unshown, the choice still counts as not the player's own, so a later hit may move it
      // to another monster.
      target().isShown = false;
    }
  }
  if (_avatar->m_mtra == NORMAL) return SetBattleStance();
  const auto* stage = _avatar->GetCurrentEmotionSet();
  if (!stage) return;
  if (stage->isAnimationLoop)
    _avatar->SetForceNextAnim();
  else if (stage->isAnimationCanMove && !DoFromSitDown())
    setMtraAnime(_avatar->getWeaponType(), action::STAND);
}

void Player::setItemDelay(int32 type) {
  constexpr int32 kLeast = 1000;
  const auto computed = [kLeast](int32 base) {
    const int32 rate = getbStatus(Bonus::bAddItemDelayRate);
    if (rate < -99) return kLeast;
    // For a base of 4000, a bonus of -10 and a rate of -50 give (4000 - 1000) * 50 / 100 = 1500
    // ms. Rates below -99 were answered before, as the factor would be 0 or negative.
    return std::max((base + getbStatus(Bonus::bAddItemDelay) * 100) * (rate + 100) / 100, kLeast);
  };
  switch (type) {
    case USE:
      itemDelay = {5000, 0};
      break;
    case SUCCESS:
      itemDelay.start(computed(4000));
      break;
    case FALSE_:
      // Only ever shortens the wait: 4200 left becomes 1000, 300 stays 300.
      itemDelay = {std::min(itemDelay.left, kLeast), 4000};
      break;
    case EQUIP:
      // Only ever lengthens it: 300 left becomes 1000, while 2500 stays with its own whole.
      if (itemDelay.left < kLeast) itemDelay = {kLeast, 4000};
      break;
    case CREATE:
      itemDelay.start(5000);
      break;
    case CROSSFIRE:
      itemDelay.start(computed(5000));
      break;
    default:
      break;
  }
}

}  // namespace morva
