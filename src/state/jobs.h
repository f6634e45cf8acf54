// The jobs that a character can have, by their numbers.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Jobs that lead to each other, or that share a rule. Scripts know the groups by these numbers.
enum class JobGroup {
  Adventurers,
  Warrior,
  Witch,
  Paladin,
  Sniper,
  Wizard,
  Bishop,
  Gladiator,
  Assassin,
  Enchanter,
  Monk,
  AllWarriors,
  AllHunters,
  AllWitches,
  AllMonks,
  BeastKnight,
  Servant,
  Summoner,
  Necromancer,
};

/// As the player reads it. A number that is no job reads as an adventurer.
std::string jobName(int32 job);
/// All of them, by their numbers.
std::vector<std::string> jobNames();
bool isInGroup(int32 job, JobGroup group);
/// How far a character has to come for it: 0 to 2.
int32 jobTier(int32 job);
/// What an apprentice learns to be; any other job is itself.
int32 ConvertApprentice(int32 job);

}  // namespace morva
