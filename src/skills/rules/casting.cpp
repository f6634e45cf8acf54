/*
 * Works out a skill's cast and wait times from its entry in the rule table, then bends them by the
 * player's bonuses, buffs and a few skills' special cases. Counts are mostly in tenths of a second
 * and results in milliseconds, hence the many factors of 100. Neither time function is a mere
 * query: getDelayTime can lock items, and getCastTime can message the server and call getDelayTime
 * itself.
 */
#include "skills/rules/casting.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "net/requests/skill.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "skills/rules/rule.h"
#include "skills/rules/rule_files.h"
#include "state/settings/feature_config.h"
#include "state/skill.h"

namespace morva::SkillManager {
namespace {

/// What the player's cast rate makes of a wait of so many tenths of a second, in milliseconds.
int32 CalcHiMagicCastRate(int32 count) {
  constexpr int32 kShare = 50;  // percent of the rate
  // At a count of 30 and a rate of 40, saved is 60000, which takes off 6 tenths and leaves 2400
  // ms. Once anything is saved, the wait can't fall below 1000 ms.
  const int32 saved = count * getbStatus(Bonus::bCastrate) * kShare;
  return saved == 0 ? count * 100 : std::max(count - saved / 10000, 10) * 100;
}

/// Paralysed hands may fumble for a second or two.
int32 fumble(const Caster& who) {
  // Int 100 and Vit 150 leave a chance of 50 - 10 - 15 = 25 percent; no stats bring it below 10.
  const int32 chance = std::max(10, 50 - who.bInt / 10 - who.bVit / 10);
  if (randomFraction() * 100 >= float(chance)) return 0;
  return 1000 + 100 * int32(randomFraction() * 11);
}

bool isExceeding() {
  return getSkillLvByID(SKILL_EXCEED) >= 1 && !isInvalidPassiveSkill(SKILL_EXCEED) &&
         !CheckMaltiCast();
}

}  // namespace

bool CheckGreatMagic(int32 skillID) {
  return skillID == SKILL_METEORSTORM || skillID == SKILL_BLIZZARD || skillID == SKILL_THORHAMMER ||
         skillID == SKILL_EARTHQUAKE || skillID == SKILL_IMPERIAL_RAY;
}

bool CheckMaltiCast() { return hasBuff(Buff::CATEGORY_MULTI_CAST); }

int32 getCastTime(const Skill& skill, int32 speed) {
  const auto& rule = ruleOf(skill.m_skillID);
  const auto& cast = rule.cast;
  const auto who = caster();

  int32 time = 0;
  if (!rule.isChant || !isChantIgnored()) {
    const int32 count = cast.count.of({who, skill, speed});
    const int32 rate = 100 - getbStatus(Bonus::bCastrate);
    // The 100 in the rate also turns tenths into milliseconds: a count of 20 at a cast rate of 25
    // gives 75 * 20 = 1500.
    time = count == 0 || cast.isFixed ? count * 100 : std::max(100, rate * count);
    if (skill.m_skillID == SKILL_NEMESIS) time *= 2;
  }
  if (skill.m_Type1 == Skill::TYPE1_MAGIC && !cast.isSteady &&
      isAbnormalExist(Buff::ABNORMAL_PARALYSIS))
    time += fumble(who);

  const bool isGreat = CheckGreatMagic(skill.m_skillID);
  // Leaves before the preparation is sent and before the rule's extras and minimum, so the result
  // is exactly one second, whatever was added above.
  if (isGreat && isExceeding()) return 1000;
  switch (skill.m_skillID) {
    case SKILL_METEORSTORM:
    case SKILL_IMPERIAL_RAY:
      time += CalcHiMagicCastRate(30);
      break;
    case SKILL_BLIZZARD:
      time += CalcHiMagicCastRate(20);
      break;
    case SKILL_EARTHQUAKE:
      time += CalcHiMagicCastRate(10);
      break;
    // Gets the longest surcharge without being great magic, so neither the shortcut above nor the
    // preparation below applies to it.
    case SKILL_BANDIT:
      time += CalcHiMagicCastRate(40);
      break;
    case SKILL_THORHAMMER:
      time = std::max(1000, time);
      break;
    case SKILL_CADARUERECUCIO:
      time = 0;
      break;
    case SKILL_GARYUTENSEI:
      time = 1000;
      break;
    default:
      break;
  }
  // Runs on each call, so asking for the time twice sends twice. The delay uses the caster's own
  // useSspd, not the `speed` passed in.
  if (isGreat && CheckMaltiCast()) {
    SendGreatMagicPreparation();
    playerSide().prepareGreatMagic(getDelayTime(skill, who.useSspd));
  }

  time += 100 * (cast.extra + (who.hasStaffOrMissile() ? 0 : cast.extraByHand));
  // A negative minimum means none. This one is in tenths, while the delay's `least` is in
  // milliseconds.
  if (cast.least >= 0) time = std::max(time, cast.least * 100);
  if (skill.m_skillID == SKILL_MAGICBLADE_NEW && time >= 100) time = std::max(1000, time);
  return time;
}

int32 getDelayTime(const Skill& skill, int32 speed) {
  const auto& delay = ruleOf(skill.m_skillID).delay;
  const auto who = caster();
  const Counting counting{who, skill, speed};
  // Items are locked before the early return for summons below, so that return doesn't skip it.
  if (skill.m_skillID == SKILL_CROSSFIRE) playerSide().delayItemsByCrossFire();
  if (delay.itemDelay) playerSide().delayItems(delay.itemDelay(counting));

  switch (skill.m_skillID) {
    case SKILL_SUMMON_SKELETON:
    case SKILL_SUMMON_BONE_KNIGHT:
    case SKILL_SUMMON_PHANTOM:
      if (featureConfig().isUseNecromancerSkillAdjustment1706xx != 1) return 3000;
      break;
    default:
      break;
  }
  std::optional<int32> served;
  if (delay.isServed) served = skillRuleFiles().getDelayTime(skill.m_skillID);
  const int32 count = served ? *served : delay.count.of(counting);
  // A count of 30 with bonuses of -5 and -20 gives 25 * 80 = 2000 ms. Direct delays ignore both
  // bonuses and the one-second floor, but not `least`.
  const int32 rated =
      (count + getbStatus(Bonus::bAddSkillDelay)) * (100 + getbStatus(Bonus::bAddSkillDelayRate));
  return std::max(delay.least, delay.isDirect ? count * 100 : std::max(1000, rated));
}

int32 CalcSkillDelay2(int32 delay, int32 add, int32 under, int32 share) {
  return std::max(under, delay + add + divide(getbStatus(Bonus::bAddSkillDelay), share));
}

int32 getSkillMotion(int32 skillID) { return ruleOf(skillID).motion; }
bool checkCastEffectUse(int32 skillID) { return !ruleOf(skillID).hidesCast; }

int32 GetCastEffectID(int32 skillID, int32 effectID) {
  const int32 effect = ruleOf(skillID).castEffect;
  // Without an effect of its own, a skill takes the first of its thousand: 12345 becomes 12000.
  return effect ? effect : effectID / 1000 * 1000;
}

}  // namespace morva::SkillManager
