// The older skills go through their targets one by one: the effect shows there, and then one reads
// what came of it. Monsters use them, too, and so they may hit the player.
//
//   {SKILL_HEAL, aimed{.tells = healHP}},
//   {SKILL_HARD_HIT, strike{.aim = {.delay = 200}, .countsCritical = true}},
#pragma once
#include "skills/presentation/families.h"

namespace morva {

/// One of the targets, or the user of a skill that names none.
struct Aim : Relation {
  int32 uuid = 0, value = 0;
  Marks marks = {};
  size_t index = 0;     // among the use's entries
  int32 seenAfter = 0;  // milliseconds until the effect
};

/// What such a skill is seen and heard to do, and whatever `tells` adds.
struct aimed {
  /// Lines and numbers.
  void (*tells)(Use&, const Aim&) = nullptr;
  Sights effects = {{}};
  Heard sound = Heard::Last;        // and never in a use that tells of a counter
  std::optional<int32> delay = {};  // of lines and numbers, unless they come with the effect
  int32 apart = 0;                  // milliseconds from one target's to the next one's
  bool marksCount = true, burstsCount = true;  // what makes a hit critical
  bool isForOne = false;                       // the first whom it reaches
  bool sparesUser = false;                     // though the server names them among the targets
  bool isQuietOnSelf = false;  // players neither see nor hear it when they use it on themselves
  Few<Also> also = {};
  void (*counters)(Use&, const SkillTarget&) =
      nullptr;  // in place of all else, of whoever struck the player

  void operator()(Use& use) const;
  void each(Use& use, const std::function<void(const Aim&)>& tell) const;
};

/// Hits. `words` are the party's, too, unless it has its own.
struct strike {
  aimed aim = {};
  Named use = Named::Once;
  Named partysUse = Named::Each;  // as long as no other line has named the skill for good
  void (*names)(Use&, const Aim&) = nullptr;  // in place of the usual lines
  Words words = Words::Weapon;
  std::optional<Words> partysWords = {};
  const char* text = nullptr;  // how the player's hit reads: damage, target
  Line (*line)(std::string_view target, int32 damage, Marks) = LogDisplayDamageTo;
  Line (*partysLine)(std::string_view user, std::string_view target, int32 damage,
                     Marks) = LogDamageFrom;
  bool isAlwaysCritical = false;
  bool countsCritical = false;  // for those who balance battles
  Flash flash = {};             // at the player's hits

  void operator()(Use& use) const;
  void hit(Use& use, const Aim& aim) const;
};

/// Those that stand right behind the target in this place.
Marks marksBehind(const Use& use, size_t place);

}  // namespace morva
