/*
 * Lets each familiar of the player choose its next order from the presets. While it has a goal,
 * update only watches whether it arrives or gets stuck; otherwise it waits out a pause and goes
 * through the rules until one is both met by isMet and carried out by act. The two share _enemy: a
 * condition may choose the monster that the action then uses. Orders leave as requests, with the
 * target set before the move or the skill.
 */
#include "characters/familiar_orders.h"

#include "battle/familiar_ai.h"
#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "net/requests/familiar.h"
#include "state/customer.h"
#include "world/surroundings.h"

namespace morva {

using namespace FamiliarData;

namespace {

constexpr int32 kFullHp = 255;

Ref<Vicinage> unit(int32 number) {
  auto near = VicinageManager::Instance();
  return near ? near->GetSelectedUUIDSummonedMonster(customer().loginAvatarUuid, number) : nullptr;
}

int32 hpOf(const Player& player) {
  // Puts the player on the familiars' scale of 0 to 255, so both can be compared: 300 of 1000
  // gives 76. The wide product can't overflow, and a maximum of zero gives 0.
  return player.status.maxHP > 0 ? int32(int64(player.status.bHP) * kFullHp / player.status.maxHP)
                                 : 0;
}

}  // namespace

struct FamiliarMind::Deciding {
  const Player& player;
  const Vicinage& self;
  const struct {
    int32 conditionTarget, condition, actionTarget, action;
  } preset;

  /// The player, the familiar itself, or another one; none for who isn't there.
  const Object3D* find(int32 who) const {
    if (who == IF_MYSELF) return &self;
    if (who == IF_PLAYER) return &player;
    return unit(who - IF_UNIT_1).get();
  }
  int32 level(const Object3D* who) const {
    if (who == &player) return player.status.bLevel;
    // Whoever isn't the player is taken to be a Vicinage, so only pass what find returned, and not
    // null.
    return static_cast<const Vicinage*>(who)->m_Lv;
  }
  int32 hp(const Object3D* who) const {
    return who == &player ? hpOf(player) : static_cast<const Vicinage*>(who)->m_HpPer;
  }
};

void FamiliarMind::update(const Player& player, const Vicinage& self) {
  constexpr float kArrived = 3;
  constexpr int32 kStuck = 3000;  // milliseconds; the server tells its place twice a second
  const int32 number = self.familiarIndex;
  const Kind& kind = kindOf(self.guise().magicalModel());
  if (self.owner != customer().loginAvatarUuid || !kind.followsPresets) return;
  if (_goal) {
    // Only unbroken standing counts, since a single frame of walking sets it back to 0. After
    // three seconds the goal is given up as if it had been reached.
    _stands = self.isWalking() ? 0 : _stands + clock().frameMilliseconds();
    if (length(self.m_position - *_goal) >= kArrived && _stands < kStuck) return;
    _goal.reset();
    return FamiliarStop(number);
  }
  if (surroundings().isWarping() || surroundings().isScriptRunning()) return;
  _pause -= clock().frameMilliseconds();
  if (_pause >= 1) return;
  // Set before the rules are tried, so a round in which none applies also waits the whole pause.
  _pause = kind.pause * 1000;
  for (const auto& rule : familiarAIData().getFamiliarAIList(kind.skill, true)) {
    if (!rule.isValidityAI()) continue;
    const Deciding now{player,
                       self,
                       {rule.at(Part::ConditionTarget), rule.at(Part::Condition),
                        rule.at(Part::ActionTarget), rule.at(Part::Action)}};
    // A rule that is met but can't be carried out lets the next one try. An enemy chosen by its
    // condition stays chosen.
    if (isMet(now) && act(now)) return;
  }
}

bool FamiliarMind::chooseEnemy(Vector3 around, int32 level, bool farthest) {
  const auto all = MonsterManager::Instance();
  const auto found = !all       ? nullptr
                     : farthest ? all->getAutoTargetFarMonster({around, level, true})
                                : all->getAutoTargetMonster({around, level, true});
  // When nothing is found the former enemy is kept; the result tells the caller whether there is a
  // new one.
  if (found) _enemy = found->uuid;
  return bool(found);
}

/// One that died or vanished counts as none.
bool FamiliarMind::hasEnemy(const Vicinage& self) {
  const auto foe = monsterOf(_enemy);
  // A living enemy is kept even if another is nearer; only without one is a monster looked for
  // around the familiar.
  return (foe && foe->isAlive) || chooseEnemy(self.m_position, 0, false);
}

bool FamiliarMind::isMet(const Deciding& now) {
  const int32 condition = now.preset.condition;
  if (condition == CONDITION_ALWAYS) return true;
  const auto* who = now.find(now.preset.conditionTarget);
  if (condition >= CONDITION_HP_UNDER_10 && condition <= CONDITION_HP_UNDER_90) {
    // Relies on the nine conditions being consecutive. The third one means 30 percent: an hp of 76
    // comes to 29 and meets it, 77 comes to 30 and doesn't.
    const int32 percent = (condition - CONDITION_HP_UNDER_10 + 1) * 10;
    return who && now.hp(who) * 100 / kFullHp < percent;
  }
  if (condition == CONDITION_MAXIMUM_HP_ENEMY || condition == CONDITION_MINIMUM_HP_ENEMY) {
    const auto all = MonsterManager::Instance();
    const auto found = all ? all->getMonsterByHp(condition == CONDITION_MAXIMUM_HP_ENEMY) : nullptr;
    if (found) _enemy = found->uuid;
    // If no monster can be picked by its hp, one near the condition's target will do.
    return found || (who && chooseEnemy(who->m_position, 0, false));
  }
  if (!who) return false;
  // Near, far, frail and strong only choose among monsters. For any other target it is enough that
  // the one named by the condition is there.
  if (now.preset.actionTarget != TARGET_ENEMY) return true;
  const bool isFar = condition == CONDITION_FAR || condition == CONDITION_FAR_FRAIL ||
                     condition == CONDITION_FAR_STRONG;
  const bool isFrail = condition == CONDITION_NEAR_FRAIL || condition == CONDITION_FAR_FRAIL;
  const bool isStrong = condition == CONDITION_NEAR_STRONG || condition == CONDITION_FAR_STRONG;
  // The sign carries the wish: at level 40 this passes 40 for strong, -40 for frail, and 0 when
  // neither is asked for.
  return chooseEnemy(who->m_position, now.level(who) * (isStrong - isFrail), isFar);
}

bool FamiliarMind::act(const Deciding& now) {
  constexpr float kAway = 12;
  const int32 number = now.self.familiarIndex, whom = now.preset.actionTarget;
  const int32 action = now.preset.action;
  if (action == ACTION_WAIT) {
    FamiliarWait(kindOf(now.self.guise().magicalModel()).pause, number);
    return true;
  }
  const bool isEnemy = whom == TARGET_ENEMY;
  if (isEnemy && !hasEnemy(now.self)) return false;
  if (action == ACTION_ATTACK) {
    if (isEnemy) FamiliarChangeTarget(_enemy, number);
    return isEnemy;
  }
  // The enemy has a place among the actions' targets but none among the conditions', so the
  // targets after it move down by one.
  const int32 friendly = whom < TARGET_ENEMY ? whom : whom - 1;  // as conditions name them
  const Object3D* who = isEnemy ? monsterOf(_enemy).get() : now.find(friendly);
  if (!who) return false;
  if (action == ACTION_APPROACH || action == ACTION_DISENGAGE) {
    Vector3 goal = who->m_position;
    if (action == ACTION_DISENGAGE) {
      const Vector3 way = now.self.m_position - goal;
      // Going through the yaw leaves out the height and gives a way of fixed length. If both stand
      // on the same spot the yaw is 0, and the familiar leaves along z.
      const float yaw = std::atan2(way.x, way.z);
      goal = now.self.m_position + Vector3{std::sin(yaw), 0, std::cos(yaw)} * kAway;
    }
    _goal = goal;
    _stands = 0;
    FamiliarChangeTarget(0, number);
    // The request drops the fractions while _goal keeps them. That is less than one unit on each
    // axis, well within the distance that counts as arrived.
    FamiliarMove(int32(goal.x), int32(goal.z), number);
    return true;
  }
  const int32 skill = action - ACTION_USE_SKILL_1 + 1;
  const int32 calling = kindOf(now.self.guise().magicalModel()).skill;
  // The first three skills are let through whatever the activity level. A skill beyond the limit
  // is refused before any request has gone out.
  if (skill > std::max(getMaxActivityLv(calling), 3)) return false;
  if (isEnemy)
    FamiliarChangeTarget(_enemy, number);
  else
    FamiliarChangeSupportSkillTarget(whom == TARGET_MYSELF   ? number
                                     : whom == TARGET_PLAYER ? -1
                                                             : whom - TARGET_UNIT_1,
                                     number);
  FamiliarUseSkill(skill, number);
  return true;
}

void preparationCommandSkillUse(const Player& player, int32 familiar, int32 skill) {
  constexpr int32 kHealer = 5, kHeal = 7405;
  const auto self = unit(familiar);
  if (!self || self->guise().magicalModel() != kHealer || skill != kHeal) return;
  // The player comes first, as -1, and another familiar must have strictly less to take the place,
  // so ties go to the player and then to the lower number. With the player at 200 and others at
  // 180 and 120, the last is weakest.
  int32 least = hpOf(player), weakest = -1;
  for (int32 i = 0; i < player.getSummonedMax(); ++i) {
    const auto other = i == familiar ? nullptr : unit(i);
    if (other && other->m_HpPer < least) least = other->m_HpPer, weakest = i;
  }
  FamiliarChangeSupportSkillTarget(weakest, familiar);
  FamiliarChangeSupportSkillTarget(familiar, familiar);
}

}  // namespace morva
