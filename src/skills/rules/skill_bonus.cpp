/*
 * Adds the gains and losses of passive skills, support buffs and field buffs to the shared totals
 * of bStatus(). useSkill() picks a table by the skill's m_Type1, finds the row by its number and
 * runs that row's rule on a fresh Sum, which carries the caster's attributes and the skill's
 * level. Rules write straight into the totals and nothing here clears them, so repeated calls pile
 * up. Some rules read or overwrite totals, which makes their outcome depend on the order of the
 * calls. The field buffs skip the tables.
 */
#include "skills/rules/skill_bonus.h"

#include <algorithm>

#include "battle/calc_status.h"
#include "battle/monster_manager.h"
#include "characters/player.h"
#include "engine/base/numbers.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "skills/player_side.h"
#include "skills/rules/bonus.h"
#include "skills/rules/book.h"
#include "skills/rules/conditions.h"
#include "skills/rules/costs.h"
#include "skills/stage.h"
#include "state/game_master.h"
#include "state/master/item.h"
#include "ui/log/message_types.h"

namespace morva {
namespace {

using enum Bonus;

/// The sum, and what the rules read.
struct Sum {
  // Fetched anew for each Sum, so a rule sees the caster as caster() gives it at that call.
  const Caster who = caster();
  const int32 L = 0;  // the skill's level

  // Const and yet writable, since the totals lie in bStatus() and not in the Sum; so rules can
  // take a const Sum&.
  int32& operator[](Bonus which) const { return bStatus()[size_t(which)]; }
  void add(std::initializer_list<Bonus> those, int32 value) const {
    for (const auto which : those) (*this)[which] += value;
  }
  /// From one to another in the servers' order.
  void addAll(Bonus first, Bonus last, int32 value) const {
    // Both ends are included, so the order of the Bonus names matters: a name inserted between
    // first and last gets the value too.
    for (auto which = int32(first); which <= int32(last); ++which) (*this)[Bonus(which)] += value;
  }
  bool holds(int32 weapon) const { return who.weaponType == weapon; }
};
constexpr int32 SWORD = ItemDB::TYPE_SWORD, BOW = ItemDB::TYPE_BOW, CLAW = ItemDB::TYPE_CLAW,
                ROD = ItemDB::TYPE_WAND, MISSILE = ItemDB::TYPE_MISSILE;

using Rule = void (*)(const Sum& b);
struct Row {
  int32 skill;
  Rule add = nullptr;  // none: it strengthens in a way of its own
  int32 also = 0;      // another skill that does the same
};
// Variadic, so that commas between additions reach the lambda's body intact. The lambda captures
// nothing, which lets it turn into the plain function pointer that Row holds.
#define ADDS(...) [](const Sum& b) { __VA_ARGS__; }

int32 share(double part, int32 of) { return toWhole<int32>(part * of); }

/// What strong minds put into a blow: more with a weapon that is made for it.
int32 magicInBlows(const Sum& b) {
  const auto& [attack, refine] = std::pair(b.who.weaponAttack, b.who.refine);
  const int32 mind = 4 * b.who.bInt + b.who.bDex / 2 - 3;
  if (!b.who.hasStaffOrMissile()) return mind;
  // Multiplies before it divides, so little is lost to rounding. With bInt 100, bDex 50, attack
  // 200 and refine 10, mind is 422; a ROD adds 200 + 100 * 210 / 100 = 410 and gives 832, while
  // the divisor 110 adds 200 + 190 and gives 812.
  return mind + attack + refine * refine * (attack + refine) / (b.holds(ROD) ? 100 : 110);
}

// Does nothing with bare hands. The flagged weapons that are neither staff nor missile also give
// bMatk, their attack plus the square of their refine. The share of magicInBlows() is a
// percentage: at level 10 it is 60, so 422 gives 422 * 60 / 100 = 253 bAtk.
void enchant(const Sum& b) {
  constexpr uint32 kMagicWeapon = 1 << 14;
  if (!b.who.weaponType) return;
  if (!b.who.hasStaffOrMissile() && b.who.weaponFlag & kMagicWeapon)
    b[bMatk] += b.who.weaponAttack + b.who.refine * b.who.refine;
  b[bAtk] += magicInBlows(b) * (5 * b.L + 10) / 100;
}

// Lowers the greatest MP by what the skill costs at its boosted level. Without a player the boost
// counts as 0. The sum is capped before the cost is looked up: level 98 with a boost of 3 asks for
// level 99.
void bryunaku(const Sum& b) {
  const auto player = Player::Instance();
  const auto boost = player ? get(player->skillLevelBoost, SKILL_BRYUNAKU) : 0;
  b[bMaxMP] -= SkillManager::getMPCost(SKILL_BRYUNAKU, Skill::checkLevelLimit(b.L + boost));
}

// Commas hold several additions in one statement, so an if in front governs them all: without a
// BOW, SKILL_BOWMASTARI gives neither bAtk nor bRange. In SKILL_KATANATRAINING a semicolon ends
// the first one, so bMaxHPrate falls by 20 with any weapon. SKILL_RODMASTARI divides toward zero:
// levels 88 to 152 change no bMatkRate, 153 adds 1 and 87 takes 1. SKILL_DOUBLEHIT yields to a
// bWPautoskill that is already set. Rows without a rule keep useSkill() from reporting the skill
// as unknown.
constexpr Row kPassive[] = {
    {SKILL_BATTLEMASTARI, ADDS(b[bAtk] += 5 * b.L)},
    {SKILL_MANNAMASTARI, ADDS(b[bMatk] += 5 * b.L)},
    {SKILL_DEFENSE, ADDS(b[bDef] += 2 * b.L)},
    {SKILL_MANNARECOVER, ADDS(b[bMPrecov] += 5 * b.L)},
    {SKILL_BOWMASTARI, ADDS(if (b.holds(BOW)) b[bAtk] += 10 * b.L + 10, b[bRange] += b.L + 1)},
    {SKILL_FAITH, ADDS(b[bMaxHP] += 200 * b.L + 100, b[bAutoSkillRate] += 3 * b.L)},
    {SKILL_RELAXATION, ADDS(b[bHPrecov] += 10 * b.L + 10, b[bMPrecov] += 5 * b.L + 5)},
    {SKILL_SURVIVAL, ADDS(b.add({bHPrecov, bMPrecov}, 5 * b.L + 5))},
    {SKILL_RESIST, ADDS(b[bMdefRate] += 5 * b.L + 5)},
    {SKILL_SWORDMASTARI,
     ADDS(if (b.holds(SWORD)) b[bAtk] += 50 * b.L + 50, b[bHit] += 5 * b.L + 20)},
    {SKILL_AIM, ADDS(if (b.holds(BOW)) b[bAtk] += 50 * b.L + 50, b[bHit] += 5 * b.L + 20)},
    {SKILL_CROWMASTARI, ADDS(if (b.holds(CLAW)) b[bAtk] += 10 * b.L + 15,
                             b[bMagicAtkDef] += 5 * b.L + 5, b[bRange] += b.L > 2)},
    {SKILL_RODMASTARI, ADDS(if (b.holds(ROD)) b[bMatk] += b.who.bLevel + 50 * b.L + 30,
                            b[bMdef] += 50 * b.L + 50, b[bMatkRate] += (b.who.bLevel - 120) / 33)},
    {SKILL_ENCHANT, enchant},
    {SKILL_CAPACITY, ADDS(b[bMaxMP] += 100 * b.L + 200, b[bMaxMPrate] += 5 * b.L + 5)},
    {SKILL_THROWMASTARI, ADDS(if (b.holds(MISSILE)) b[bAtk] += 50 * b.L,
                              b[bCriticalRate] += 5 * b.L, b[bRange] += b.L)},
    {SKILL_BOOSTHP, ADDS(b[bMaxHPrate] += 10 * b.L, b[bMaxHP] += b.who.bLevel * (b.L - 1))},
    {SKILL_ILLUSION, ADDS(b[bMagFleeRate] += 10 * b.L + b.who.bInt / 8 + b.who.bAgi / 8 + 20)},
    {SKILL_PARRY, ADDS(b[bParry] += 10 * b.L + b.who.bVit / 12 + 9)},
    {SKILL_STANGUARD, ADDS(b[bStanGuardRate] += 10 * b.L + 10)},
    {SKILL_CASTBARIA, ADDS(b[bCastBariaRate] += 10 * b.L + 10)},
    {SKILL_PHYSICAL, ADDS(b[bPhysical] += 5 * b.L + 5)},
    {SKILL_SHELLBREAK, ADDS(b[bDefCutRate] += 3 * b.L + 5 + (b.holds(CLAW) ? 2 * b.L + 8 : 0))},
    {SKILL_STANPARRING, ADDS(b[bStanParringRate] += 10 * b.L + b.who.bVit / 8 + 8)},
    {SKILL_HEALBOOST, ADDS(b[bHealBoostVal] += b.who.m_MaxHp * b.L * 5 / 100)},
    {SKILL_LOSERPAIN, ADDS(b[bLoserPain] += 1)},
    {SKILL_SKIA, ADDS(b[bSkiaRate] += 10 * b.L + 20)},
    {SKILL_SPELLBURST, ADDS(b[bSpellBurstRate] += 10 * b.L + b.who.bLuk / 10)},
    {SKILL_LENTUS, ADDS(b[bLentus] += 1), SKILL_LENTUS_2},
    {SKILL_SHIELDMASTR, ADDS(if (b.who.hasShieldAsHat) b[bSheildMastry] = b.L,
                             b[bMaxHP] += b.who.bLevel * (5 * b.L + 5))},
    {SKILL_BRYUNAKU, bryunaku},
    {SKILL_RAGEFORCE, ADDS(b[bRageForce] += 6200)},
    {SKILL_SHINGAN, ADDS(b[bMobDefCutRate] += 10 * b.L, b[bAddSecurityDmg] += 100 * b.L)},
    {SKILL_UTSUSEMI, ADDS(b[bDeathEvasionRate] += 1)},
    {SKILL_KATANATRAINING,
     ADDS(b[bMaxHPrate] -= 20; if (b.holds(SWORD)) b[bAtk] += b.who.bAgi,
                               b[bAddCriticalDamage] += 5 * b.L + 45, b[bKatanaTraining] = 1)},
    {SKILL_SAMURAIPARRY, ADDS(b[bSamuraiParry] = 1)},
    {SKILL_IFUDOUDOU, ADDS(b[bAtkRate] += 20)},
    {SKILL_THROWTRAINING, ADDS(if (b.holds(MISSILE)) b[bAtk] += 40 * b.L + 10,
                               b[bMatk] += 80 * b.L + 20, b[bRange] += b.L)},
    {SKILL_DOUBLEHIT, ADDS(if (!b[bWPautoskill]) b[bWPautoskill] = 27057)},
    {SKILL_HPPLUS, ADDS(b[bHPrecov] += 500 * b.L + 500)},
    {SKILL_MPPLUS, ADDS(b[bMPrecov] += 250 * b.L + 250)},
    {SKILL_MAXASPD, ADDS(b[bAspdAddRate] += 100)},
    {SKILL_SONGKNOWLEGTH,
     ADDS(b[bMaxMP] += b.who.bLevel * (b.L + 1), b[bMPrecovRate] += 10 * b.L + 10)},
    {SKILL_IMPERIAL_RAY,
     ADDS(b.add({bDef, bMdef, bFlee}, (b.who.bStr + b.who.bInt) / 2), b[bHiSpeed] += 1)},
    {SKILL_DEALSTYLE,
     ADDS(if (b.holds(CLAW) || b.holds(SWORD)) b[bAspdAddRate] += divide(b.who.bVit, 5 - b.L))},
    {SKILL_MAGICBRADE},
    {SKILL_BANDIT},
    {SKILL_SHICARIUS},
    {SKILL_ZENINAGE},
    {SKILL_PHYSICALTOLERANCE_UP},
    {SKILL_MAGICTOLERANCE_UP},
    {SKILL_HIDEATTACK},
    {SKILL_A_BITEATTACK},
    {SKILL_MAGICPARRY},
    {7275},
    {7276},
    {7283},
    {7300}};

// Refining counts by hand only for weapons other than staffs and missiles, as magicInBlows()
// already reckons it in for those. With a sword of refine 10 and a mind of 422, level 10 gives 50
// + 422 * 65 / 100 = 324.
void chakra(const Sum& b) {
  const int32 byHand = b.who.hasStaffOrMissile() ? 0 : 5 * b.who.refine;
  b[bAtk] += byHand + magicInBlows(b) * (5 * b.L + 15) / 100;
}

// The four jobs tested below get the shorter delay and the MP penalty, but no bCastrate. At level
// 10 the delay total falls by 60, and other jobs gain 140 bCastrate.
void quick(const Sum& b) {
  b[bMPrecovRate] -= 25;
  b[bAddSkillDelay] -= 5 * b.L + 10;
  const int32 job = b.who.bJobs;
  if (job != 8 && job != 12 && job != 19 && job != 27) b[bCastrate] += 10 * b.L + 40;
}

// Job 0 gets a tenth of its level on the whole run from bStr to bLuk instead of the job bonus. The
// commas keep the three additions inside the if, which has no braces.
void revation(const Sum& b) {
  if (b.who.bJobs)
    b[bJobBonusAddRate] += 100, b[bFixHit] += 20, b[bFixFlee] += 10;
  else
    b.addAll(bStr, bLuk, b.who.bLevel / 10);
}

// Agility eats into the gain, a point for every 12: bAgi 240 takes off 20. The floor of 0 keeps
// high agility from turning the gain into a loss.
void highcycle(const Sum& b) {
  b[bAspd] += std::max(0, weaponInterval(b.who.weaponType) - b.who.bAgi / 12);
}

/// A song, and what it gives beside what all songs give.
template <Rule own = nullptr>
void song(const Sum& b) {
  // bInt and bVit get nothing here; bBasicInt and bBasicVit take the value in their place. Level
  // 130 gives 5 to each of the six. The song's own rule is a template argument, so each song stays
  // a plain function that fits into a Row.
  b.add({bStr, bAgi, bDex, bLuk, bBasicInt, bBasicVit}, b.who.bLevel / 25);
  if constexpr (own != nullptr) own(b);
}
// At level 120 with bVit 80 this gives 2435 bMaxHP, 12 bMaxHPrate, 55 bHPrecov, 28 bHPrecovRate
// and 856 bHealBoostVal.
void palulu(const Sum& b) {
  const int32 level = b.who.bLevel;
  b[bMaxHP] += 19 * level + 155;
  b[bMaxHPrate] += level / 10;
  b[bHPrecov] += level / 3 + 15;
  b[bHPrecovRate] += level / 6 + 8;
  b[bHealBoostVal] += 4 * (level + b.who.bVit) + 56;
}
// The halves and quarters are cut to whole numbers one by one. Level 120 with bStr 80 gives 60 +
// 20 + 109 = 189 bAtk; the rate gains nothing below level 100.
void misuruna(const Sum& b) {
  b[bAspd] += 10;
  b[bAtk] += b.who.bLevel / 2 + b.who.bStr / 4 + 109;
  b[bAtkRate] += b.who.bLevel / 100;
}
// Reckons bMatk from bInt just as misuruna() reckons bAtk from bStr, so a change to one formula
// parts the two songs.
void dankan(const Sum& b) {
  b[bCastrate] += 100;
  b[bMatk] += b.who.bLevel / 2 + b.who.bInt / 4 + 109;
  b[bMatkRate] += b.who.bLevel / 100;
}
void ganaji(const Sum& b) {
  b[bRisparmio] += 100;
  // Shrinks as level and dexterity grow, and may pass below zero. Level 120 with bDex 200 adds 30
  // - 12 - 8 = 10; level 200 with bDex 250 adds 0.
  b[bAddSkillDelay] += 30 - b.who.bLevel / 10 - b.who.bDex / 25;
}
void surubinia(const Sum& b) {
  b[bCritical] += 100;
  b[bAddCriticalDamage] += b.who.bLevel / 50;
  // Grows with the square of the level: at level 90 with bLuk 50 it adds 50 + 90 + 22 = 162.
  b[bAddSecurityDmg] += b.who.bLuk + b.who.bLevel * b.who.bLevel / 90 + 22;
}
void aikan(const Sum& b) { b.add({bItemHealRate, bHealRate}, 10), b[bAddItemDelay] -= 5; }
void buzin(const Sum& b) {
  const int32 level = b.who.bLevel;
  b[bFlee] += b.who.bAgi / 4 + level / 2;
  b[bFleeRate] += level / 10;
  b.add({bMagFleeRate, bPhysical}, level / 5);
  b[bFixFlee] += level / 20 + b.who.bAgi / 15;
}
// The gains from bStr and bInt are fractions of the attribute, the second twice the first: 200
// points of each come to 195.4 and 390.8 before share() makes them whole.
void kantetsu(const Sum& b) {
  const int32 level = b.who.bLevel;
  b[bAddSecurityDmg] += share(.977, b.who.bStr);
  b[bMobDefCut] += level / 4;
  b[bMobMDefCut] += level / 2;
  b.add({bMobDefCutRate, bMobMDefCutRate}, level / 25);
  b[bMagicDmg] += share(1.954, b.who.bInt);
}

// Rows that assign with = don't stack: a flag stays 1 however often it is set, and
// SKILL_MAGICBRADE replaces what bAspd and bAddSecurityDmg held before it. That skill also has an
// empty row in kPassive; m_Type1 decides which one counts. In SKILL_GLORIA the jobs named add 30,
// so level 5 gives 40 or 70 bAddEle_DARK; SKILL_DARKNESS does the same for bAddEle_LIGHT with
// other jobs.
constexpr Row kSupport[] = {
    {SKILL_RESURRECTION, ADDS(b[bDeathEvasion] += 20 * b.L + 10)},
    {SKILL_REFLECTION, ADDS(b[bReflection] += 10 * b.L + 20)},
    {SKILL_GLORIA,
     ADDS(b[bAddEle_DARK] += 5 * b.L + 15 + (b.who.bJobs == 21 || b.who.bJobs <= 13 ? 30 : 0))},
    {SKILL_SENSE,
     ADDS(b[bHitRate] += 10 * b.L + 20, b[bAspd] += 1, b[bCriticalRate] += 10 * b.L - 10,
          b[bAtk] += b.holds(BOW) ? 15 * b.L + 10 : 0)},
    {SKILL_INVISIBLE, ADDS(b[bHateRate] -= 5 * b.L + 15, b[bFleeRate] += 5 * b.L + 5)},
    {SKILL_DARKNESS,
     ADDS(b[bAddEle_LIGHT] += 5 * b.L + 15 + (b.who.bJobs == 26 || b.who.bJobs <= 18 ? 30 : 0))},
    {SKILL_DRAW, ADDS(b[bAutoSkillRate] += 5 * b.L)},
    {SKILL_DIVINEBREATH, ADDS(b.addAll(bStr, bLuk, b.L + 1))},
    {SKILL_CHAKRA, chakra},
    {SKILL_MAGICBARRIER,
     ADDS(b[bSubDmg] += b.who.bInt / 2 + b.who.bLevel * b.L / 10,
          b[bMdef] += b.who.bInt / 10 + b.who.bLevel * b.L / 5, b[bMaxHP] += 1000 * b.L)},
    {SKILL_NACHTEYE, ADDS(b[bDarkGuard] += 1)},
    {SKILL_QUICK, quick},
    {SKILL_PRIERE, ADDS(b.add({bMaxMPrate, bMatkRate}, 4 * b.L + 4))},
    {SKILL_RISPARMIO,
     ADDS(b[bRisparmio] += 10 * b.L + 20, b.add({bHPrecovRate, bMPrecovRate}, 10))},
    {SKILL_STONESKIN, ADDS(b[bStoneSkin] = 1)},
    {SKILL_SANCTUARY, ADDS(b[bSanctuaryRate] += 10 * b.L + b.who.bLevel / 10)},
    {SKILL_HEALING,
     ADDS(b[bHealBoostVal] += b.who.m_MaxHp * b.L * 5 / 100, b[bItemHealRate] += 10 * b.L)},
    {SKILL_MIRAJU, ADDS(b[bCastrate] += 25), SKILL_MIRAJU_2},
    {SKILL_MAGICBRADE, ADDS(b[bAspd] = 2, b[bAddSecurityDmg] = b.who.bInt + b[bBasicInt])},
    {SKILL_RYUUGIN_SONG, song<>, SKILL_RYUUGIN_SONG_2},
    {SKILL_PALULUSONG, song<palulu>, SKILL_PALULUSONG_2},
    {SKILL_MISURUNASONG, song<misuruna>, SKILL_MISURUNASONG_2},
    {SKILL_DANKANSONG, song<dankan>},
    {SKILL_GANAJISONG, song<ganaji>},
    {SKILL_SURUBINIASONG, song<surubinia>},
    {SKILL_REVATION, revation},
    {SKILL_AIKAN_SONG, song<aikan>, SKILL_AIKAN_SONG_2},
    {SKILL_BUZIN_SONG, song<buzin>, SKILL_BUZIN_SONG_2},
    {SKILL_HORMING, ADDS(b.add({bHit, bHitRate, bFixHit}, 10), b[bAtk] += b.who.bLevel / 100)},
    {SKILL_ALLROUND,
     ADDS(b.addAll(bSubFireDmgRate, bSubDarkDmgRate, 6), b.addAll(bAddEle_FIRE, bAddEle_DARK, 2),
          b.addAll(bMagEle_FIRE, bMagEle_DARK, 2))},
    {SKILL_QUICKTURN, ADDS(b.add({bFlee, bFleeRate, bFixFlee}, 10))},
    {SKILL_HIGHCYCLE, highcycle},
    {SKILL_ANESYS, ADDS(b[bFrozenGuard] += 1, b[bMagicDmg] += b.who.bLevel)},
    {SKILL_YOAREGU, ADDS(b[bIgnitionGuard] += 1, b[bAddSecurityDmg] += b.who.bLevel / 2)},
    {SKILL_FURUSATO_SONG, song<>, SKILL_FURUSATO_SONG_2},
    {SKILL_KANTETSU_SONG, song<kantetsu>, SKILL_KANTETSU_SONG_2},
    {SKILL_IBATION, ADDS(b[bAgi] += 8 * b.L + 8)},
    {SKILL_SERUM, ADDS(b[bSerum] = 1)},
    {SKILL_EGES, ADDS(b[bMagicAtkDef] += 10 * b.L + 20)},
    {SKILL_WARCRY, ADDS(b.add({bAtkRate, bMaxHPrate}, 4 * b.L + 4))},
    {SKILL_GUARD, ADDS(b[bSubDmgRate] += 10 * b.L + 10)},
    {SKILL_ENESHISU, ADDS(b[bEneshisu] = 1)},
    {SKILL_BREATH},
    {SKILL_COUNTER},
    {SKILL_SKILLWEAPON},
    {SKILL_ORIGIN},
    {SKILL_PANAKEA}};

void foltis(const Sum& b) {
  // Vitality counts up to 256 here, so the gain ends at 50; bVit 100 gives 35.
  b.addAll(bSubNormalDmgRate, bSubDarkDmgRate, std::min(b.who.bVit, 256) / 10 + 25);
  // Strengthens only a protection that is already in the totals, so one added later goes without
  // these 50.
  if (b[bProtection] > 0) b[bProtection] += 50;
  b[bHateRate] += 10 * b.L;
  b[bAddSecurityDmg] += 2 * b.who.bVit;
  b[bFleeRate] -= 50;
}

// Low levels pay more for the haste. bItemHealRate loses 50 at level 1, is even at level 3 and
// gains 50 at level 5, where the added delay has also sunk to 0. With bLuk 100 at level 5 the
// critical damage loses 200 / 20 / 10 + 1 = 2.
void rush(const Sum& b) {
  b[bHiSpeed] += b.holds(CLAW);
  b[bItemHealRate] += 25 * b.L - 75;
  b[bAddCriticalDamage] -= divide(2 * b.who.bLuk, 4 * b.L) / 10 + 1;
  b[bMaxMPrate] -= 75;
  b[bHateRate] -= 50;
  b[bAddSkillDelay] += 25 - 5 * b.L;
}

// Once the buff is tired, its penalty takes the place of all its gains: at level 5 five rates
// change by 10 * 5 - 60 = -10, at level 1 by -50. Until then bStr 200 at level 5 gives 200 * 14 /
// 10 = 280 bAtk, at the price of bFleeRate and of healing.
void esperanza(const Sum& b) {
  if (SkillManager::CheckBuffTired(SKILL_ESPERANZA))
    return b.add({bAtkRate, bHitRate, bCriticalRate, bDefRate, bMdefRate}, 10 * b.L - 60);
  b[bAtk] += b.who.bStr * (b.L + 9) / 10;
  b[bAddSecurityDmg] += b.who.bLevel * (b.L + 1);
  b.addAll(bAddEle_NORMAL, bAddEle_DARK, 2 * b.L + 3);
  b[bFleeRate] -= 1000;
  b[bSubAllDmgRate] += 10 * b.L + 40;
  b[bHealBoostVal] -= b.who.m_MaxHp;
}

void fastShot(const Sum& b) {
  // Set before the weapon is looked at, so it holds without a bow too.
  b[bNotMove] = 1;
  if (!b.holds(BOW)) return;
  // Either a rate that grows with the level or the plain bHiSpeed flag, never both from this rule.
  if (b.who.useAspd)
    b[bAspdAddRate] += 20 * b.L;
  else
    b[bHiSpeed] = 1;
  // The quarter is cut to a whole number before the level multiplies it: bAgi 203 at level 5 gives
  // 5 * 50 = 250. The weapon's own range is then added once more.
  b[bAtk] += b.L * (b.who.bAgi / 4);
  b.add({bHitRate, bCriticalRate}, -25);
  b[bRange] += b.who.weaponRange;
}

// The level plays no part. Out of combat bFixFlee gains 45 instead of 25, and bMagFleeRate rises
// too: bAgi 160 and bInt 80 give 10 + 5 = 15.
void shadowWalk(const Sum& b) {
  b[bFleeRate] += 100;
  if (InCombatPlayer())
    b[bFixFlee] += 25;
  else
    b[bMagFleeRate] += b.who.bAgi / 16 + b.who.bInt / 16, b[bFixFlee] += 45;
}

void kairikiRanshin(const Sum& b) {
  b[bWeaponBrakeDownRate] += 100;
  b[bAddCriticalDamage] += b.L + 9;
  // A penalty that fades: -20 at level 1, none at level 5, a gain above that.
  b.add({bDefRate, bMdefRate}, 5 * b.L - 25);
  b[bAddSecurityDmg] += b.L * (b.who.bLevel + b.who.bStr + b.who.bAgi);
}

// When the buff is tired, the loss of bHPrecovRate is its whole effect. Otherwise the gains
// follow, with 10 more bParry for a player who has learned SKILL_PARRY to at least level 1.
void divinAura(const Sum& b) {
  if (SkillManager::CheckBuffTired(SKILL_DIVINAURA)) return void(b[bHPrecovRate] -= 90);
  b[bMaxHP] += 10000;
  b[bHPrecov] += 4 * b.who.bVit;
  b[bHPrecovRate] += 10;
  b[bSubRateDmgRate] += b.who.bVit / 10;
  b[bHateRate] += 30 * b.L;
  if (SkillManager::getSkillLvByID(SKILL_PARRY) >= 1) b[bParry] += 10;
}

// SKILL_BAR_SARK changes at level 2: bDefRate then loses 25 instead of 50, and bPhysical gains 25.
// SKILL_MEIGYOUSHISUI stops where who.bLuk and its gain reach 256: bLuk 200 at level 120 gains 56.
// SKILL_POWER_ENHANCE takes half of bDex and gives a quarter each to bStr and bLuk, so 100 becomes
// -50, +25 and +25. SKILL_PENETRATE divides the level by 16 before refine multiplies it, so the
// gain moves in steps of 16 levels.
constexpr Row kSelfSupport[] = {
    {SKILL_BAR_SARK,
     ADDS(b[bHiSpeed] += 1, b[bHitRate] += 10, b[bMdefRate] -= 25, b[bFleeRate] -= 50,
          b[bAspd] += 20, b[bDefRate] -= b.L > 1 ? 25 : 50, b[bPhysical] += b.L > 1 ? 25 : 0)},
    {SKILL_SPELLBOOST, ADDS(b[bMatk] += b.who.bLevel, b[bMatkRate] += b.who.bInt / 16 + 14,
                            b[bFlee] -= 25, b[bMdefRate] -= 50, b[bMPCostRate] += 100)},
    {SKILL_DEVOTION, ADDS(b[bProtection] += 10 * b.L + b.who.bVit / 16 + 14)},
    {SKILL_PENETRATE, ADDS(b[bSutemiRate] += 3 - b.L, b[bAtkRate] += 2 * b.L + 3,
                           b[bAtk] += b.who.refine * (b.who.bLevel / 16))},
    {SKILL_PARARASIS, ADDS(b[bPararasis] += b.who.bLuk / 32 + 2)},
    {SKILL_EXECUTE,
     ADDS(b[bAddCriticalDamage] += 2 * b.L + 3, b[bLuk] += b.holds(MISSILE) ? 10 * b.L : 0)},
    {SKILL_RUSH, rush},
    {SKILL_FOLTIS, foltis},
    {SKILL_ESPERANZA, esperanza},
    {SKILL_FASTSHOT, fastShot},
    {SKILL_SHADOWWALK, shadowWalk},
    {SKILL_SHINTOUMEKKYAKU, ADDS(b[bAddItemDelay] += 15)},
    {SKILL_TSUBAME_GAESHI, ADDS(b[bTsubameGaeshi] = 1)},
    {SKILL_MEIGYOUSHISUI,
     ADDS(if (b.holds(SWORD)) b[bLuk] += std::min(b.who.bLevel, 256 - b.who.bLuk))},
    {SKILL_KAIRIKIRANSHIN, kairikiRanshin},
    {SKILL_DIVINAURA, divinAura},
    {SKILL_LARGESHIELD,
     ADDS(if (b.who.hasShield) b.add({bAtkRate, bMatkRate}, -25), b[bSubAllDmgRate] += 25)},
    {SKILL_SELFHEALING, ADDS(b.add({bHPrecovRate, bMPrecovRate}, 100))},
    {SKILL_LIFECHARGE, ADDS(b[bSubAllDmgRate] -= 1000)},
    {SKILL_MASSIVE_SKIN, ADDS(b[bStoneSkin] = 1)},
    {SKILL_POWER_ENHANCE, ADDS(b[bDex] -= b.who.bDex / 2, b.add({bStr, bLuk}, b.who.bDex / 4))},
    {SKILL_PROTECTION, ADDS(b[bSubDmg] += 10 * b.L + 2 * b.L * b.who.bVit / 10 + 10)},
    {SKILL_HAWKEYE, ADDS(b.add({bDex, bAddCriticalDamage}, 5 * b.L + 5))},
    {SKILL_REGENERATE},
    {SKILL_CHRONOS_SHIFT},
    {SKILL_EXTEND},
    {SKILL_FEARHOWLED}};
#undef ADDS

// Other players get no line, so a skill without a row passes them by in silence.
void tellMaster(const std::string& text) {
  if (isGameMaster()) stage().line(MSG_SYSTEM, text);
}

// Ties the skill types to the table that serves them. A type belongs in one Kind only, since
// useSkill() goes on to the next Kind after a hit and would apply a second row as well.
struct Kind {
  std::initializer_list<int32> types;  // Skill::Kind
  std::span<const Row> rows;
  const char* unknown;
};
const Kind kKinds[] = {
    {{Skill::TYPE1_SUPPORT, Skill::TYPE1_PARTY_SUPPORT, Skill::TYPE1_PARTY_OTHER_SUPPORT},
     kSupport,
     "skill_error_support"_text},
    {{Skill::TYPE1_SELF_SUPPORT}, kSelfSupport, "skill_error_selfsupport"_text},
    {{Skill::TYPE1_PASSIVE}, kPassive, "skill_error_passive"_text},
};

}  // namespace

// The caller must have set m_skillLv, as Skill::byID() leaves it 0. A type that no Kind lists does
// nothing and reports nothing; a listed type without a matching row tells the game master.
void useSkill(const Skill& skill) {
  for (const auto& [types, rows, unknown] : kKinds) {
    if (!std::ranges::count(types, skill.m_Type1)) continue;
    const auto row = std::ranges::find_if(rows, [&](const Row& one) {
      return skill.m_skillID == one.skill || skill.m_skillID == one.also;
    });
    if (row == rows.end()) return tellMaster(getRString(unknown));
    // Names only L, so who is filled by its own initializer with the present caster.
    if (row->add) row->add({.L = skill.m_skillLv});
  }
}

// Other numbers than these two change nothing. The level stays 0, as neither gain reads it.
void skill_TreasureBuff(int32 buff) {
  constexpr int32 kBerserk = 9905, kUnlimited = 9906;
  const Sum b;
  if (buff == kUnlimited) b.add({bAddSkillDelay, bMPCostRate}, -100);
  if (buff == kBerserk) b[bHiSpeed] = 1, b[bCritical] += 100;
}

// A percent of 35 gives 3 to each of the three rates, as the tenth is cut, and 70 to bAtk and
// bMatk. Level 2 sets bHiSpeed besides.
void skill_cadarerecio(int32 level, int32 percent) {
  const Sum b;
  b.add({bAtkRate, bMatkRate, bAutoSkillRate}, percent / 10);
  b.add({bAtk, bMatk}, 2 * percent);
  if (level == 2) b[bHiSpeed] = 1;
}

void skill_swordtempest(int32 level, int32 value) {
  const Sum b;
  b[bAspd] += 12;
  b[bAddSecurityDmg] += 10 * value + b.who.bLevel;
  // Grows with the square and is cut to whole numbers: 9 gives 0, 10 gives 1, 30 gives 9.
  b[bFleeRate] += value * value / 100;
  if (level == 2) b[bHiSpeed] = 1;
}

}  // namespace morva
