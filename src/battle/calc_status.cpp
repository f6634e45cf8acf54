/*
 * Works out a character's fighting values from its own strengths, its gear and the totals of its
 * bonuses. calcStatus copies the values that came in, joins them with the bonuses in Strengths,
 * and passes that to the formulas for hit points, magic points and weapon attack. Weapons are
 * looked up twice: by the lower byte of the type for their speed, by the whole type for the
 * strengths they draw on. Divisions are on whole numbers and drop the rest, so the order of
 * multiplying, dividing and narrowing is part of the result.
 */
#include "battle/calc_status.h"

#include <algorithm>

#include "state/jobs.h"
#include "state/master/item.h"

namespace morva {
namespace {

/// Of each kind of weapon, by the lower byte of its type.
struct WeaponSpeed {
  int32 type;
  int32 interval;  // between two blows
  int32 speed;     // as the player reads it
};
constexpr WeaponSpeed kSpeeds[] = {
    {ItemDB::TYPE_SWORD, 12, 79}, {ItemDB::TYPE_WAND, 16, 39},    {ItemDB::TYPE_BOW, 14, 59},
    {ItemDB::TYPE_CLAW, 12, 79},  {ItemDB::TYPE_MISSILE, 13, 69},
};
// Type 0 marks what is no known weapon: weaponInterval turns it into 0, while calcStatus goes on
// with an interval of 20.
constexpr WeaponSpeed kBareHands{0, 20, 0};
const WeaponSpeed& speedOf(int32 weaponType) {
  const auto* known = std::ranges::find(kSpeeds, weaponType & 0xFF, &WeaponSpeed::type);
  return known == std::end(kSpeeds) ? kBareHands : *known;
}

/// The character's strengths: its own, and those with what adds to them.
struct Strengths {
  // Both are references and must outlive this struct. They also stand before the sums, which are
  // initialised from them.
  const AvatarStatus& own;
  const BonusTotals& bonus;
  // Vitality and intelligence take only the bBasic bonuses here; bVit and bInt are left to the
  // formulas, which weigh them separately.
  int32 str = own.bStr + add(Bonus::bStr), agi = own.bAgi + add(Bonus::bAgi),
        vit = own.bVit + add(Bonus::bBasicVit), intel = own.bInt + add(Bonus::bBasicInt),
        dex = own.bDex + add(Bonus::bDex);

  int32 add(Bonus which) const { return bonus[size_t(which)]; }
  /// With a bonus in percent.
  int32 raised(int32 value, Bonus rate) const { return value + value * add(rate) / 100; }
};

// Together these four bits make up StatusGear::WEAPON_FORMS.
constexpr int32 kMagic = 0x4000, kSpecial = 0x8000, kSpecialBow = 0x10000, kSpecialClaw = 0x80000;

/// What a character's strengths give to its blows, by the whole type of its weapon.
struct WeaponAttack {
  int32 type;
  int32 (*of)(const Strengths& who);
};
// A type with a form bit matches only its own row. A pair that isn't listed finds nothing, and
// calcStatus then counts 1 for the strengths.
constexpr WeaponAttack kAttacks[] = {
    {ItemDB::TYPE_SWORD, [](auto& s) { return s.dex + 3 * s.str; }},
    {ItemDB::TYPE_WAND, [](auto& s) { return 3 * s.str + s.intel + s.add(Bonus::bInt); }},
    {ItemDB::TYPE_BOW, [](auto& s) { return 2 * (s.dex + s.str); }},
    {ItemDB::TYPE_CLAW, [](auto& s) { return 2 * (s.agi + s.str); }},
    {ItemDB::TYPE_MISSILE,
     [](auto& s) { return s.dex + 2 * (s.str + s.intel + s.add(Bonus::bInt)); }},
    {ItemDB::TYPE_SWORD | kMagic,
     [](auto& s) { return 3 * s.add(Bonus::bStr) + s.dex + 5 * s.intel / 2; }},
    {ItemDB::TYPE_WAND | kMagic,
     [](auto& s) {
       return 3 * s.add(Bonus::bStr) + s.add(Bonus::bInt) + s.own.bStr + 5 * s.intel / 2;
     }},
    {ItemDB::TYPE_BOW | kMagic,
     [](auto& s) { return 2 * (s.dex + s.intel + s.add(Bonus::bStr)) - s.own.bDex / 2; }},
    {ItemDB::TYPE_CLAW | kMagic, [](auto& s) { return 2 * (s.agi + s.str); }},
    {ItemDB::TYPE_MISSILE | kMagic,
     [](auto& s) { return s.dex + s.agi + 2 * (s.intel + s.add(Bonus::bInt)); }},
    {ItemDB::TYPE_SWORD | kSpecial,
     [](auto& s) {
       return s.own.bStr + 2 * s.vit + s.own.bDex + s.own.bDex / 2 + 3 * s.add(Bonus::bStr) +
              s.add(Bonus::bDex) - s.own.bLuk;
     }},
    {ItemDB::TYPE_MISSILE | kSpecial,
     [](auto& s) {
       return s.intel + s.vit + s.own.bAgi + s.add(Bonus::bDex) +
              2 * (s.add(Bonus::bInt) + s.add(Bonus::bStr));
     }},
    {ItemDB::TYPE_BOW | kSpecialBow,
     [](auto& s) {
       return s.own.bLuk + 2 * (s.add(Bonus::bStr) + s.add(Bonus::bDex)) + 25 * s.own.bAgi / 10 -
              s.intel - s.vit;
     }},
    {ItemDB::TYPE_CLAW | kSpecialClaw, [](auto& s) { return s.own.bLuk + 4 * s.str; }},
};

// At level 10 with 20 vitality and no bonus, a fighter gets 120 + 134 + 40 + 80 = 374, anybody
// else 120 + 28 + 40 + 40 = 228.
int32 maxHP(const Strengths& who, int32 level) {
  const bool isFighter = isInGroup(who.own.bJobs, JobGroup::Warrior);
  const int32 hp = who.add(Bonus::bMaxHP) + 8 * level * who.add(Bonus::bVit) / 10 + 6 * who.vit +
                   (isFighter ? 134 : 28) + 4 * level + (isFighter ? 4 : 2) * level * who.vit / 10;
  // Held to 1 before the percentage and again after it, as a rate of -100 would otherwise leave
  // nothing.
  return std::clamp(who.raised(std::max(hp, 1), Bonus::bMaxHPrate), 1, 999999);
}

int32 maxMP(const Strengths& who, int32 level) {
  const int32 mp = 8 * level / 10 + who.add(Bonus::bMaxMP) + 4 * who.intel +
                   8 * level * who.add(Bonus::bInt) / 10 + 16;
  return std::max(who.raised(std::max(mp, 1), Bonus::bMaxMPrate), 1);
}

}  // namespace

int32 weaponInterval(int32 weaponType) {
  const auto& speed = speedOf(weaponType);
  return speed.type ? speed.interval : 0;
}

void calcStatus(AvatarStatus& status, const StatusGear& gear, const BonusTotals& bonus) {
  // A copy, because who keeps a reference to it while status is being written.
  const AvatarStatus own = status;
  const Strengths who{own, bonus};
  auto add = [&](Bonus which) { return who.add(which); };
  // Narrowed before the percentage as well as after it: a sum of 40000 goes in as -25536.
  auto cut = [&](int32 value, Bonus rate) { return int16(who.raised(int16(value), rate)); };
  const int32 level = own.bLevel + gear.faithLevel;

  constexpr StatusGear::Piece kNoWeapon{.attack = 1};
  const int32 kind = gear.weaponType & 0xFF;
  // The weapon piece counts only if one of the two lowest bits of the type is set. Otherwise, or
  // with no piece, attack is 1 and there is neither defence nor refinement.
  const auto weapon = gear.weaponType & 3 ? gear.weapon.value_or(kNoWeapon) : kNoWeapon;
  const int32 sharpness = weapon.attack + add(Bonus::eqWeaponAtk);
  // In hundredths of a point, and growing faster than the refinement: 5 on a sharpness of 100
  // gives 25 * 105 = 2625, which adds 26 to atk.
  const int32 refined = weapon.refine * weapon.refine * (sharpness + weapon.refine);
  const auto& speed = speedOf(gear.weaponType);

  status.maxHP = maxHP(who, level);
  status.maxMP = maxMP(who, level);

  const auto* attack = std::ranges::find(kAttacks, gear.weaponType, &WeaponAttack::type);
  status.atk = (attack == std::end(kAttacks) ? 1 : attack->of(who)) + sharpness + gear.body.attack +
               gear.head.attack + gear.special.attack + add(Bonus::bAtk) + refined / 100;
  status.atk = std::max(who.raised(status.atk, Bonus::bAtkRate), 1);

  status.matk = add(Bonus::bMatk) + who.dex / 2 + 4 * (who.intel + add(Bonus::bInt)) - 3;
  if (kind == ItemDB::TYPE_WAND) status.matk += sharpness + refined / 100;
  if (kind == ItemDB::TYPE_MISSILE) status.matk += sharpness + refined / 110;
  status.matk = who.raised(status.matk, Bonus::bMatkRate);
  // A share of matk that rises by one percent for every 25 of the character's own dexterity and
  // stops at 90: with 100 it is 84, so 200 becomes 168. It is taken before matk is held to 1.
  status.matk2 = status.matk * (own.bDex < 275 ? own.bDex / 25 + 80 : 90) / 100;
  status.matk = std::max(status.matk, 1);

  const auto armour =
      int16(weapon.defence + gear.body.defence + gear.body.refine + gear.head.defence +
            gear.head.refine + gear.special.defence + add(Bonus::bDef));
  // Only the part that comes from gear and bDef is capped at 95; vitality is added after that.
  status.equipDef = std::min<int16>(95, armour);
  status.def = cut(status.equipDef + 3 * (who.vit + add(Bonus::bVit)) / 2, Bonus::bDefRate);
  // Taken before bSubDmg, which goes into def alone.
  status.useDef = status.def;
  status.def = int16(status.def + add(Bonus::bSubDmg));
  status.mdef =
      cut(add(Bonus::bInt) + add(Bonus::bMdef) + 3 * who.intel + (who.vit + add(Bonus::bVit)) / 4,
          Bonus::bMdefRate);

  status.hit = cut(who.dex + level + add(Bonus::bHit), Bonus::bHitRate);
  status.avd = cut(who.agi + level + add(Bonus::bFlee), Bonus::bFleeRate);
  status.avd = std::max<int16>(status.avd, 1);

  // Here less is faster: a sword with 60 agility takes 12 - 5 = 7, and a rate of 20 takes off one
  // more.
  status.useAspd = speed.interval - who.agi / 12 - add(Bonus::bAspd);
  // Below zero a high rate would turn the value positive again, so it is skipped there.
  if (status.useAspd > 0) status.useAspd -= status.useAspd * add(Bonus::bAspdAddRate) / 100;
  status.useAspd = std::max(status.useAspd, 0);
  const bool castsFast = kind == ItemDB::TYPE_WAND || kind == ItemDB::TYPE_MISSILE;
  status.useSspd = std::max((castsFast ? 20 : 30) - who.dex / 10, 1);

  const auto blows = int16(11 * who.agi / 6 + speed.speed);
  // In percent, where a point of bAspd weighs ten: with one point and a rate of 20, 189 blows gain
  // 30 percent and become 245.
  const int32 hurry = 10 * add(Bonus::bAspd) + add(Bonus::bAspdAddRate);
  status.aspd = std::max<int16>(int16(blows + hurry * blows / 100), 1);
  status.sspd =
      cut((5 * who.dex + (kind == ItemDB::TYPE_WAND ? 50 : 0)) / 6 + 99, Bonus::bCastrate);
  status.sspd = std::max<int16>(status.sspd, 1);
}

}  // namespace morva
