/*
 * Tells what a skill costs and how long it takes, from one constant table with a row for each
 * skill that has rules of its own. ruleOf() finds the row by the skill's number. Where plain
 * numbers in a row don't suffice, it points to one of the small functions here: those on Costing
 * give MP, those on Caster HP, those on Counting times. Count::of() turns a row's time into a
 * number by a formula or by such a function. Many also read shared state, such as getbStatus() and
 * gauge(), so a result holds only for the moment.
 */
#include "skills/rules/rule.h"

#include <algorithm>
#include <cmath>

#include "engine/base/numbers.h"
#include "foundation/number_index.h"
#include "skills/rules/book.h"
#include "skills/rules/casting.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/script_state.h"

namespace morva::SkillManager {
namespace {

// ---- MP. What `more` and `costThen` get is the cost so far.

int32 allMp(const Costing& c) { return std::max(1, c.who.m_Mp); }

// Takes the dear price only if MP remain after it. At level 10 that is 1564 for a player with more
// than that, otherwise 664.
int32 draw(const Costing& c) {
  const int32 dear = 64 * c.level + 924;
  return dear < c.who.m_Mp ? dear : 64 * c.level + 24;
}

int32 regenerate(const Costing& c) { return c.who.regenerations < 1 ? 100 : 1; }

// In a menu it is priced as if aimed at oneself. With 2000 full MP that is 100 + 400 = 500, and
// 200 + 200 = 400 for another target.
int32 panakea(const Costing& c) {
  return c.isMenu || c.who.aimsAtSelf ? 100 + 20 * c.who.m_MaxMp / 100
                                      : 200 + 10 * c.who.m_MaxMp / 100;
}

int32 garyutensei(const Costing& c) {
  return CheckBuffPowerUp(SKILL_KAIRIKIRANSHIN) ? 1 : 10 * c.who.refine + 1;
}

int32 highcycle(const Costing& c) { return 513 - c.who.bAgi; }

bool isAtShrine() { return getSkillLvByID(SKILL_SOLID_SHEINE) >= 1 && CheckSolidShrine(); }

int32 holyThrust(const Costing& c) {
  // The floor applies before the halving, so at the shrine the least is 500.
  const int32 cost = std::max(1000, 35 * c.who.m_MaxMp / 100);
  return isAtShrine() ? cost / 2 : cost;
}

// A share of the MP left, not of the full MP: a tenth at level 1, a nineteenth at level 10.
int32 mpByLevel(const Costing& c) { return std::max(1, divide(c.who.m_Mp, c.level + 9)); }

int32 awake(const Costing& c) {
  return std::max(1, c.who.m_MaxMp / 10 + c.level * (c.who.m_MaxMp / 20));
}

int32 finishBlow(const Costing&) { return std::max(1, 100 - gauge(Gauge::Combo)); }

int32 quick(const Costing& c) { return std::max(1, c.cost) + c.level * c.who.bInt; }
int32 halfAtShrine(const Costing& c) { return isAtShrine() ? c.cost / 2 : c.cost; }
int32 halfCost(const Costing& c) { return c.cost / 2; }

int32 imperialRay(const Costing& c) {
  // A repeat costs at most 100. The menu shows the usual cost, whatever was cast before.
  const bool again = c.who.prevSkillID == SKILL_IMPERIAL_RAY && !c.isMenu;
  return again ? std::min(100, c.cost) : c.cost;
}

int32 zeroRay(const Costing& c) {
  // Multiplied before it is divided, to lose less in rounding: level 2 with 1000 full MP adds 300
  // to the cost so far.
  return std::max(50, std::max(0, c.cost) + c.level * c.who.m_MaxMp * 15 / 100);
}

int32 workshop(const Costing& c) { return std::max(1000, c.who.m_MaxMp); }
int32 griefChain(const Costing&) { return 1000; }
int32 atLeast200(const Costing& c) { return std::max(200, c.cost); }
int32 extermination(const Costing& c) { return std::max({c.cost, 100, 3 * c.who.m_MaxMp / 100}); }
int32 tenthOfMp(const Costing& c) { return c.who.m_MaxMp / 10; }
int32 halfOfMp(const Costing& c) { return c.who.m_MaxMp / 2; }

// ---- HP

int32 songHp(const Caster& who) { return who.bLevel; }
int32 tempestHp(const Caster& who) { return who.bVit + who.m_MaxHp / 100 + 44; }
int32 revationHp(const Caster& who) {
  // The player must have more HP than the result, so the lowest number there is asks for
  // practically nothing.
  return who.aimsAtSelf ? who.m_MaxHp / 2 : std::numeric_limits<int32>::min();
}
int32 shieldHp(const Caster& who) { return who.m_MaxHp / 20; }

// ---- Times, in 100 ms

/// From `most` down to `least`, the more dexterity there is.
constexpr Count eased(int32 least, int32 most, int32 over = 256) {
  return {Count::Eased, least, most, over};
}
/// A potion's cast: two parts, one of which the player's dexterity shortens.
constexpr Count brewed(int32 slow, int32 by, int32 steady) {
  return {Count::Brewed, slow, by, steady};
}
/// The skill's own delay, some of the player's speed, and so much a level.
constexpr Count own(int32 more = 0, int32 speedShare = 0, int32 perLevel = 0) {
  return {Count::Own, more, speedShare, perLevel};
}
constexpr Count mixed(int32 time, int32 more) { return {Count::Mixed, time, more}; }
// Every `by` points of the character's own dexterity take `each` off `time`; bonuses to dexterity
// don't count in this one.
constexpr Count trained(int32 time, int32 by, int32 each) {
  return {Count::Trained, time, by, each};
}
constexpr Count lightened(int32 time, int32 by, int32 share) {
  return {Count::Lightened, time, by, share};
}

// The numbers are template parameters because a CountRule is a bare function pointer, which can't
// carry them.
template <int32 most, int32 by>
int32 fromDexterity(const Counting& c) {
  return std::max(1, most - c.who.dexterity() / by);
}
int32 cut(float value) { return toWhole<int32>(double(value)); }

int32 speed(const Counting& c) { return c.speed; }
int32 iceSpire(const Counting& c) { return c.speed + c.skill.m_delay; }
int32 blizzard(const Counting& c) { return std::max(1, 50 - cut(float(c.who.dexterity()) / 4.5f)); }
int32 thunderbolt(const Counting& c) {
  // The cap of 256 holds for the character's own dexterity, not for the bonus. A sum of 255 takes
  // off 255 * 100 / 1275 = 20.
  const int32 dexterity = getbStatus(Bonus::bDex) + std::min(c.who.bDex, 256);
  return c.skill.m_delay + (c.who.weaponType == ItemDB::TYPE_WAND ? 20 : 30) -
         dexterity * 100 / 1275;
}
int32 thorHammer(const Counting& c) { return c.who.hasStaffOrMissile() ? 10 : 20; }
int32 earthPike(const Counting& c) { return 2 * c.speed + 5; }
int32 nemesis(const Counting& c) { return std::max(1, 96 - cut(float(c.who.dexterity()) / 2.6f)); }
int32 manaBurst(const Counting& c) { return std::max(1, (40 - c.who.dexterity() / 4) / 10); }

int32 ownLessDexterity(const Counting& c) { return c.skill.m_delay - c.who.dexterity() / 30 - 10; }
int32 thorHammerDelay(const Counting& c) {
  // The 40 stands outside the floor, so it remains however high the dexterity is.
  return std::max(0, 50 - cut(float(c.who.dexterity()) / 4.5f)) + 40;
}
int32 backStab(const Counting& c) { return c.skill.m_delay - c.who.bDex / 5; }
int32 sniping(const Counting& c) { return (c.speed + 20) / 2; }
int32 geoBreaker(const Counting& c) { return c.skill.m_delay + c.speed - c.who.bInt * 10 / 128; }
int32 venomAttack(const Counting& c) {
  const bool isSniper = c.who.bJobs == 17 || c.who.bJobs == 25;
  // Jobs 17 and 25 halve the skill's own delay, but not the part from speed.
  return c.speed + c.skill.m_delay / (isSniper ? 2 : 1);
}
int32 garyutenseiDelay(const Counting& c) {
  // A sum of 40 stays 40 up to refine 3, is 20 from 4 to 6 and 10 from 7 on.
  return (c.skill.m_delay + c.speed) / (c.who.refine <= 3 ? 1 : c.who.refine <= 6 ? 2 : 4);
}
// Halved in whole numbers first, so it takes two refines to gain 10: both 6 and 7 take off 30.
int32 dualBlow(const Counting& c) { return c.skill.m_delay - c.who.refine / 2 * 10; }
int32 danceOfClones(const Counting&) {
  return std::min(customer().part<ScriptState>().mOnesDouble, 3) * 10;
}
int32 loucura(const Counting&) { return std::max(10, getbStatus(Bonus::bAddSkillDelay) + 60); }
int32 nightGesh(const Counting&) {
  const int32 will = gauge(Gauge::KnightWill);
  // The product is shifted before it is multiplied by 10, which gives steps of ten: a will of 50
  // leaves 110 - 40 = 70, and from 100 on it stays at 30.
  return will < 1 ? 110 : 110 - (std::min(will, 100) * 43 >> 9) * 10;
}

/// `time` with a bonus and a rate, at least `least`.
int32 rated(int32 time, int32 rate, int32 more = 0, int32 least = 10) {
  // From -100 down the factor below would be zero or negative.
  if (rate < -99) return least;
  const int32 hundredfold = time * (100 + rate);
  // The rate must leave at least 10 for the result to count. A time of 40 at rate -50 gives 20; at
  // -80 it would be 8, so `least` comes back instead. `more` is added after the rate and isn't
  // scaled by it.
  return hundredfold > 999 ? hundredfold / 100 + more : least;
}
// Whole steps of 150 MP, each worth a second: 1499 MP give 190.
int32 berserkTime(const Caster& who) { return who.m_Mp / 150 * 10 + 100; }
int32 berserk(const Counting& c) {
  return rated(berserkTime(c.who) + getbStatus(Bonus::bAddSkillDelay),
               getbStatus(Bonus::bAddSkillDelayRate));
}
int32 berserkItems(const Counting& c) {
  return rated(berserkTime(c.who) + getbStatus(Bonus::bAddItemDelay),
               getbStatus(Bonus::bAddItemDelayRate));
}
int32 dragonFallArrow(const Counting&) {
  return rated(getbStatus(Bonus::bAddItemDelay) + 40, getbStatus(Bonus::bAddItemDelayRate));
}
int32 panakeaDelay(const Counting& c) {
  const int32 most = c.who.aimsAtSelf ? 40 : 70, more = c.who.aimsAtSelf ? 20 : 50;
  // The fixed part is in the floor too, which makes it 30 for oneself and 60 for others. Aimed at
  // oneself with dexterity 150 and no bonuses it takes 40 - 20 + 20 = 40.
  return rated(most + getbStatus(Bonus::bAddSkillDelay) - c.who.dexterity() * most / 300,
               getbStatus(Bonus::bAddSkillDelayRate), more, more + 10);
}

// ---- The table

using enum SkillRule::Animation;

// __VA_OPT__ drops the comma for a row that names no fields. The fields in a row must follow the
// order of their declaration in SkillRule, as designated initializers demand.
constexpr SkillRule kRules[] = {
#define SKILL(number, name, ...) {.id = number __VA_OPT__(, ) __VA_ARGS__},
#include "skills/rules/skill_table.inc"
#undef SKILL
};

consteval bool isInOrder() {
  for (size_t i = 1; i < std::size(kRules); ++i)
    if (kRules[i - 1].id >= kRules[i].id) return false;
  return true;
}
static_assert(isInOrder(), "each skill has one row, and they stand in the order of their numbers");

constexpr SkillRule kNoRule;

}  // namespace

const SkillRule& ruleOf(int32 skillID) {
  // Built at the first call and kept. It holds places in kRules, which is constant, so the
  // references given out stay valid.
  static const NumberIndex places = [] {
    NumberIndex all;
    for (uint32 place = 0; place < std::size(kRules); ++place) all.add(kRules[place].id, place);
    return all;
  }();
  const uint32 place = places.find(skillID);
  return place == NumberIndex::NOWHERE ? kNoRule : kRules[place];
}

int32 Count::of(const Counting& c) const {
  const int32 rate = getbStatus(Bonus::bAddSkillDelayRate);
  const int32 more = getbStatus(Bonus::bAddSkillDelay);
  switch (rule) {
    case Plain:
      return a + b * c.skill.m_skillLv;
    case By:
      return by(c);
    case Own:
      // The parameter `c` hides the field of that name, hence `this->c` here and below.
      return c.skill.m_delay + a + divide(c.speed, b) + this->c * c.skill.m_skillLv;
    case Eased:
      // Falls evenly and reaches `least` at dexterity `over`: from 50 to 10 over 256, a dexterity
      // of 128 gives 50 - 20 = 30.
      return std::max(a, b - cut(float(b - a) / float(this->c) * float(c.who.dexterity())));
    case Brewed: {
      const int32 castrate = getbStatus(Bonus::bCastrate);
      const int32 slow = std::max(1, a - c.who.dexterity() / b);
      const int32 quickened = std::max(1, slow - slow * castrate / 100);
      const int32 steady = this->c;
      // The steady part feels half of the cast rate, the other all of it. With 30, 10 and 20,
      // dexterity 100 and a cast rate of 50, the parts are 15 and 10, so 25, or 35 without a staff
      // or missile.
      return (steady ? std::max(10, steady - steady * castrate / 200) + quickened
                     : std::max(10, quickened)) +
             (c.who.hasStaffOrMissile() ? 0 : 10);
    }
    case Mixed:
      // `b` is both a part of the time and its floor, and the floor is applied after the rate.
      return std::max(b, rate < -99 ? 10 : (a + b - c.who.bDex / 32 + more) * (100 + rate) / 100);
    case Trained:
      return std::max(10,
                      rate < -99 ? 10 : (a + more - c.who.bDex / b * this->c) * (100 + rate) / 100);
    case Lightened:
      // The two shares are divided apart: with `b` 10, a dexterity of 19 and a bonus of 19 count 1
      // + 1, not 3.
      return CalcSkillDelay2(a, -(c.who.bDex / b + getbStatus(Bonus::bDex) / b), 10, this->c);
  }
  return 0;
}

}  // namespace morva::SkillManager
