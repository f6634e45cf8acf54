// What the rules know of one skill, and what they read of the player to apply it.
#pragma once
#include <limits>

#include "skills/player_side.h"
#include "skills/rules/bonus.h"
#include "skills/rules/conditions.h"

namespace morva::SkillManager {

struct Costing {
  const Caster& who;
  int32 level;
  bool isMenu;
  int32 cost;  // as far as it is known
};
using CostRule = int32 (*)(const Costing&);

/// base + perLevel x level + so many percent of the full MP, which count at least `least`.
struct Cost {
  int32 base = 0, perLevel = 0, percent = 0, least = 0;

  int32 of(const Caster& who, int32 level) const {
    return base + perLevel * level + std::max(least, who.m_MaxMp * percent / 100);
  }
};

struct Counting {
  const Caster& who;
  const Skill& skill;
  int32 speed;  // useSspd
};
using CountRule = int32 (*)(const Counting&);

/// A time in 100 ms.
struct Count {
  enum Rule : uint8 { Plain, Own, Eased, Brewed, Mixed, Trained, Lightened, By };

  constexpr Count(int32 time = 0) : a(time) {}                     // NOLINT: reads as a number
  constexpr Count(CountRule function) : rule(By), by(function) {}  // NOLINT: or as a rule
  constexpr Count(Rule which, int32 a, int32 b = 0, int32 c = 0) : rule(which), a(a), b(b), c(c) {}

  int32 of(const Counting& counting) const;

  Rule rule = Plain;
  int32 a = 0, b = 0, c = 0;
  CountRule by = nullptr;
};

struct Cast {
  Count count;
  int32 extra = 0;        // added behind all else
  int32 extraByHand = 0;  // the same, but not with a staff or a missile
  int32 least = -1;
  bool isFixed = false;   // the player's rate doesn't count
  bool isSteady = false;  // paralysis doesn't draw it out
};

struct Delay {
  Count count;
  int32 least = std::numeric_limits<int32>::min();  // milliseconds
  bool isDirect = false;                            // the player's bonuses don't count
  bool isServed = false;                            // what the rule file says goes first
  CountRule itemDelay = nullptr;                    // no items meanwhile
};

struct SkillRule {
  enum Animation : uint8 { Plays, Never, UnlessOnMonster };

  int32 id = 0;

  Cost cost;
  CostRule costBy = nullptr;  // in place of `cost`
  bool isUnrated = false;     // the player's rate and savings don't count
  Cost more;                  // added behind them
  CostRule costThen = nullptr;
  bool isCommand = false;  // half as dear while the player commands
  /// The player needs more HP than this.
  int32 (*hpCost)(const Caster&) = nullptr;

  Cast cast;
  bool isChant = false;  // can be skipped
  Delay delay;

  int32 motion = 5;        // in the avatar's table
  int32 castEffect = 0;    // 0 goes by the skill's own effect
  bool hidesCast = false;  // no effect during the cast
  UsableTarget scope = USABLE_SELF;
  Animation animation = Plays;  // of other players
};

/// That of no skill, when there is none for this one.
const SkillRule& ruleOf(int32 skillID);

}  // namespace morva::SkillManager
