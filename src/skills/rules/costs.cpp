/*
 * Prices a skill in MP and checks HP and clone limits. A price starts from the rule or its own
 * function, may be replaced by one from the rule files, and then passes through rates, surcharges
 * and a final adjustment, in that order.
 */
#include "skills/rules/costs.h"

#include "foundation/localized_text.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "skills/rules/end_lines.h"
#include "skills/rules/rule.h"
#include "skills/rules/rule_files.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva::SkillManager {

int32 setCostMP(int32 defMP) {
  // A cost of 50 at a rate of -20 becomes 40, and savings of 10 percent then make it 36.
  int32 cost = std::max(1, defMP + defMP * getbStatus(Bonus::bMPCostRate) / 100);
  return std::max(1, cost - cost * getbStatus(Bonus::bRisparmio) / 100);
}

int32 getMPCost(int32 skillID, int32 skillLv, bool isMenu) {
  const auto& rule = ruleOf(skillID);
  const auto who = caster();
  Costing costing{who, skillLv, isMenu, 0};
  // An alias, so that costThen finds the price reached so far inside `costing`.
  int32& cost = costing.cost;
  cost = rule.costBy ? rule.costBy(costing) : rule.cost.of(who, skillLv);
  if (skillID == SKILL_DASH) return cost;

  const auto served = skillRuleFiles().getMPCost(skillID, skillLv);
  if (served) cost = *served;
  if (cost == 0 && skillID != SKILL_ZERO_RAY) return 0;
  // A price from the rule files is taken as it is, without the player's rate or savings.
  if (!served && !rule.isUnrated) cost = setCostMP(cost);

  if (rule.more.base || rule.more.percent) cost = std::max(1, cost) + rule.more.of(who, skillLv);
  if (rule.costThen) cost = rule.costThen(costing);
  if (rule.isCommand && isCommand()) cost /= 2;
  return std::max(1, cost);
}

bool checkHPCost(int32 skillID) {
  const auto hpCost = ruleOf(skillID).hpCost;
  if (!hpCost) return true;
  const auto who = caster();
  // Strictly more: with a cost of 100, a player at 100 HP is refused.
  return who.m_Hp > hpCost(who);
}

bool CheckCastBunshin() {
  const int32 clones = customer().part<ScriptState>().mOnesDouble;
  const bool isDoubled = isInton() || isYouton();
  if (!isDoubled && isAbnormalExist(Buff::ABNORMAL_PARALYSIS)) {
    tellError(getRString("bunshin_not_use_paralysis"));
    return false;
  }
  if (clones < (isDoubled ? 3 : 1)) return true;
  const int32 more = gauge(Gauge::KujibunshinCount);
  // The gauge raises the limit to 3 + `more`, with or without Inton or Youton: at 2, a fifth clone
  // is allowed and a sixth refused.
  if (getSkillLvByID(SKILL_KUJIBUNSHIN) >= 1 && more >= 1 && clones - 3 < more) return true;
  tellError(getRString("format_skill_bunshin_cannot_use"));
  return false;
}

}  // namespace morva::SkillManager
