/*
 * Answers yes-or-no and how-much questions about the player by scanning the current buff list,
 * reading summed bonuses or looking into the rule table. The buff questions go through one search
 * helper, or a count for songs, and nothing is cached, so an answer holds only until the list
 * changes. The rest are small fixed rules on skill, weapon and element.
 */
#include "skills/rules/conditions.h"

#include <algorithm>

#include "skills/rules/bonus.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "skills/rules/rule.h"

namespace morva::SkillManager {
namespace {

// Gives the earliest match in list order, or null. The returned pointer shares ownership, so the
// buff outlives its removal from the list while a caller holds it.
template <class Condition>
std::shared_ptr<Buff> first(const Condition& condition) {
  const auto& buffs = getBuffList();
  auto found = std::ranges::find_if(buffs, [&](auto& buff) { return condition(*buff); });
  return found == buffs.end() ? nullptr : *found;
}

}  // namespace

std::shared_ptr<Buff> findBuff(int32 category, int32 skillID) {
  return first([=](const Buff& buff) {
    // Skill 0 stands for any skill here, so it can't be searched for as such.
    return buff.category == category && (skillID == 0 || buff.getSkillID() == skillID);
  });
}

std::shared_ptr<Buff> findBuffOfSkill(int32 skillID) {
  return first([=](const Buff& buff) { return buff.getSkillID() == skillID; });
}

// The call without arguments picks the overload in the header, so this doesn't recurse. Skills not
// named here get false even while the buff is up.
bool CheckBuffPowerUp(int32 skillID) {
  return (skillID == SKILL_ESPERANZA || skillID == SKILL_KAIRIKIRANSHIN ||
          skillID == SKILL_DIVINAURA) &&
         CheckBuffPowerUp();
}

bool CheckBuffTired(int32 skillID) {
  return (skillID == SKILL_ESPERANZA || skillID == SKILL_GARYUTENSEI ||
          skillID == SKILL_DIVINAURA) &&
         CheckBuffTired();
}

bool CheckBuffLentus() {
  return hasBuff(Buff::CATEGORY_SPSTATE, SKILL_LENTUS) ||
         hasBuff(Buff::CATEGORY_SPSTATE, SKILL_LENTUS_2);
}

bool CheckBuffStunGuard() {
  return hasBuff(Buff::CATEGORY_STUN_GUARD) || hasBuff(Buff::CATEGORY_STUN_GUARD_RED);
}

bool isHiSpeed() {
  return getbStatus(Bonus::bHiSpeed) > 0 ||
         first([](const Buff& buff) { return buff.isBarsark() || buff.isHiSpeed(); });
}

int32 getSongBuffNum() {
  return int32(std::ranges::count_if(getBuffList(), [](auto& buff) { return buff->isSong(); }));
}

int32 CheckBuffOriginLevel() {
  const auto buff = findBuffOfSkill(SKILL_ORIGIN);
  return buff ? buff->skillLv : 0;
}

int32 CheckMannaStockLimit(int32 skillLv) {
  // Levels outside 1 to 4 store nothing.
  return skillLv == 1 || skillLv == 2 ? 60 : skillLv == 3 || skillLv == 4 ? 90 : 0;
}

bool isMoveAttack() { return getbStatus(Bonus::bMoveAttack) == 1; }
bool isBatonTouch() { return getbStatus(Bonus::bBatonTouch) == 1; }

bool isSkillRangeWeaponDependence(int32 skillID) {
  return skillID == SKILL_PILLAR_BLADE || skillID == SKILL_VENOMADANCE ||
         skillID == SKILL_TWILIGHTRAID;
}

int32 getSkillRangeBonus(int32 skillID, int32 range) {
  return skillID == SKILL_PILLAR_BLADE ? range + 2 : range;
}

bool weaponCheck(const Skill& skill, int32 weaponType) {
  // A Type2 of 0 accepts any weapon; otherwise the weapon's number is one higher, so 3 asks for
  // weapon type 4.
  return skill.m_Type2 == 0 || weaponType == skill.m_Type2 + 1;
}

UsableTarget CheckUsableTarget(int32 skillID) { return ruleOf(skillID).scope; }

uint32 getElementColor(int32 attribute, bool select) {
  constexpr uint32 kColors[] = {0xFFF0F0F0, 0xFFFF1000, 0xFF1010FF, 0xFF82FA00,
                                0xFFFFA028, 0xFF64FFFF, 0xFFD800FF};
  // Attributes outside 1 to 6 fall back to the first colour.
  const uint32 color = kColors[attribute >= 1 && attribute <= 6 ? attribute : 0];
  if (select) return color;
  const uint32 red = color >> 16 & 0xFF, green = color >> 8 & 0xFF, blue = color & 0xFE;
  // Squeezes each channel into a narrow middle band: red 115 to 147, green 98 to 129, blue 78 to
  // 110. None exceeds 255, so none spills into its neighbour. Attribute 1, 0xFFFF1000, becomes
  // 0xFF93644E.
  return 0xFF000000 | ((red >> 2) + 231) >> 1 << 16 | ((green >> 3) + 98) << 8 | (blue + 630) >> 3;
}

}  // namespace morva::SkillManager
