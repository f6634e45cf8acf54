// What the player's buffs and skills allow.
#pragma once
#include <optional>

#include "battle/types.h"
#include "skills/types.h"

namespace morva::SkillManager {

/// The first buff of that category, and of that skill if one is named.
std::shared_ptr<Buff> findBuff(int32 category, int32 skillID = 0);
inline bool hasBuff(int32 category, int32 skillID = 0) {
  return findBuff(category, skillID) != nullptr;
}
std::shared_ptr<Buff> findBuffOfSkill(int32 skillID);

inline bool CheckBuffPowerUp() { return hasBuff(Buff::CATEGORY_POWERUP); }
/// Whether the power that this skill takes or gives is up.
bool CheckBuffPowerUp(int32 skillID);
inline bool CheckBuffTired() { return hasBuff(Buff::CATEGORY_FATIGUE); }
/// Whether the player is too tired for this skill.
bool CheckBuffTired(int32 skillID);
inline bool CheckBuffMinisterium() { return hasBuff(Buff::CATEGORY_MINISTERIUM); }
inline bool CheckBuffFastShot() { return hasBuff(Buff::CATEGORY_Barsark, SKILL_FASTSHOT); }
inline bool CheckBuffCrossFire() { return hasBuff(Buff::CATEGORY_SPSTATE, SKILL_EREARAIN); }
bool CheckBuffLentus();
inline bool CheckBuffFunevinde() { return hasBuff(Buff::CATEGORY_SPSTATE, SKILL_FUNEVINDE); }
inline bool CheckBuffLifeCharge() { return hasBuff(Buff::CATEGORY_HP, SKILL_LIFECHARGE); }
inline bool CheckShintoumekkyaku() { return hasBuff(Buff::CATEGORY_SHINTO, SKILL_SHINTOUMEKKYAKU); }
inline bool CheckShippujinrai() {
  return hasBuff(Buff::CATEGORY_SHIPPU_JINRAI, SKILL_SHIPPUJINRAI);
}
inline bool CheckBuffReCast() { return hasBuff(Buff::CATEGORY_RECAST); }
bool CheckBuffStunGuard();
inline bool isVertToxicBlade() { return hasBuff(Buff::CATEGORY_VERY_TOXIC_BLADE); }
inline bool isForce() { return hasBuff(Buff::CATEGORY_FORCE); }
inline bool isExcessRunaway() { return hasBuff(Buff::CATEGORY_EXCESSIVE_RUNAWAY); }
inline bool isManaConvert() { return hasBuff(Buff::CATEGORY_MANA_CONVERT); }
inline bool isDependence() { return hasBuff(Buff::CATEGORY_DEPENDENCE); }
inline bool isFlamesOfWar() { return hasBuff(Buff::CATEGORY_FLAMES_OF_WAR); }
inline bool CheckNotRevive() { return hasBuff(Buff::CATEGORY_NOT_REVIVE); }
inline bool CheckTwilightRaid() { return hasBuff(Buff::CATEGORY_TWILIGHTRAID); }
inline bool CheckAssault() { return hasBuff(Buff::CATEGORY_ASSAULT); }
inline bool CheckFaith() { return hasBuff(Buff::CATEGORY_FAITH); }
inline bool isGoma() { return hasBuff(Buff::CATEGORY_GOMA); }
inline bool CheckOukaranman() { return hasBuff(Buff::CATEGORY_OUKARANMAN); }
inline bool isStimizerIndomitable() { return hasBuff(Buff::CATEGORY_INDOMITABLE, SKILL_STIMIZER); }
inline bool isCommand() { return hasBuff(Buff::CATEGORY_COMMAND); }
inline bool isInton() { return hasBuff(Buff::CATEGORY_INTON); }
inline bool isYouton() { return hasBuff(Buff::CATEGORY_YOUTON); }
inline bool CheckSolidShrine() { return hasBuff(Buff::CATEGORY_HOLY_CROSS); }
inline bool isChantIgnored() { return hasBuff(Buff::CATEGORY_CHANT_IGNORED); }
inline bool isUnderBuffLimitBreak() { return hasBuff(Buff::CATEGORY_LIMIT_BREAK); }
inline bool isFairyWind() { return hasBuff(Buff::CATEGORY_MOVE_SPEED, 27907); }
inline bool isBarsark() { return findBuffOfSkill(SKILL_BAR_SARK) != nullptr; }
inline bool isUnderBuffOath() { return findBuffOfSkill(SKILL_NIGHT_GESH) != nullptr; }
inline bool CheckIgnite() { return findBuffOfSkill(9999) != nullptr; }
bool isHiSpeed();

int32 getSongBuffNum();
inline bool CheckIsHasSongBuff() { return getSongBuffNum() > 0; }
/// The level of the element that the player called; 0 is none.
int32 CheckBuffOriginLevel();
/// How much mana the skill of that level stores.
int32 CheckMannaStockLimit(int32 skillLv);
bool isMoveAttack();
bool isBatonTouch();

/// These reach as far as the player's weapon, and some a little farther.
bool isSkillRangeWeaponDependence(int32 skillID);
int32 getSkillRangeBonus(int32 skillID, int32 range);
bool weaponCheck(const Skill& skill, int32 weaponType);

/// At whom a skill for the party may be aimed.
enum UsableTarget { USABLE_SELF, USABLE_PT, USABLE_ALL };
UsableTarget CheckUsableTarget(int32 skillID);

/// 0xAARRGGBB for the element of a skill in a list, dimmed unless selected.
uint32 getElementColor(int32 attribute, bool select);

}  // namespace morva::SkillManager
