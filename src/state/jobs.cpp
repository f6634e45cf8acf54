/*
 * Answers questions about a job from its number alone: its name, groups, tier and what an
 * apprentice becomes. The same number is an index into the names, a bit in the masks of the groups
 * and a bound in the ranges of the last two functions. Renumbering a job therefore means changing
 * all of them together; a new one goes at the end of the names.
 */
#include "state/jobs.h"

#include <initializer_list>
#include <iterator>

#include "foundation/localized_text.h"

namespace morva {
namespace {

// The position is the job's number, from 0 for "adventurers" to 40 for "alchemist".
constexpr const char* kNames[] = {
    "adventurers"_text,    "pre_warrior"_text,   "pre_witch"_text,
    "warrior"_text,        "witch"_text,         "pre_knight"_text,
    "pre_wizard"_text,     "pre_hunter"_text,    "pre_cleric"_text,
    "knight"_text,         "wizard"_text,        "hunter"_text,
    "cleric"_text,         "pre_paladin"_text,   "pre_gladiator"_text,
    "pre_highwizard"_text, "pre_enchanter"_text, "pre_sniper"_text,
    "pre_assassin"_text,   "pre_bishop"_text,    "pre_monk"_text,
    "paladin"_text,        "gladiator"_text,     "highwizard"_text,
    "enchanter"_text,      "sniper"_text,        "assassin"_text,
    "bishop"_text,         "monk"_text,          "samurai"_text,
    "ninja"_text,          "minstrel"_text,      "pre_beastknight"_text,
    "pre_servant"_text,    "pre_summoner"_text,  "pre_necromancer"_text,
    "beastknight"_text,    "servant"_text,       "summoner"_text,
    "necromancer"_text,    "alchemist"_text};
constexpr int32 kJobs = std::size(kNames);

// Sets one bit for each job: jobs({1, 3}) is 2 + 8 = 10. The 1 must be 64 bits wide, as job
// numbers go beyond 31; the mask has room up to 63.
constexpr uint64 jobs(std::initializer_list<int> numbers) {
  uint64 bits = 0;
  for (int number : numbers) bits |= uint64(1) << number;
  return bits;
}

// One mask for each JobGroup, in the order of that enum. Groups overlap: job 9 is in Warrior,
// Paladin and Gladiator, among others.
constexpr uint64 kGroups[] = {
    jobs({0}),  // Adventurers
    jobs({1, 3, 5, 7, 9, 11, 13, 14, 17, 18, 21, 22, 25, 26, 29, 31, 32, 34, 36, 38}),   // Warrior
    jobs({2, 4, 6, 8, 10, 12, 15, 16, 19, 20, 23, 24, 27, 28, 30, 33, 35, 37, 39, 40}),  // Witch
    jobs({1, 3, 5, 9, 13, 21}),                                                          // Paladin
    jobs({1, 3, 7, 11, 17, 25}),                                                         // Sniper
    jobs({2, 4, 6, 10, 15, 23}),                                                         // Wizard
    jobs({2, 4, 8, 12, 19, 27}),                                                         // Bishop
    jobs({1, 3, 5, 9, 14, 22}),                   // Gladiator
    jobs({1, 3, 7, 11, 18, 26}),                  // Assassin
    jobs({2, 4, 6, 10, 16, 24}),                  // Enchanter
    jobs({2, 4, 8, 12, 20, 28}),                  // Monk
    jobs({1, 3, 5, 9, 13, 14, 21, 22, 32, 36}),   // AllWarriors
    jobs({1, 3, 7, 11, 17, 18, 25, 26, 34, 38}),  // AllHunters
    jobs({2, 4, 6, 10, 15, 16, 23, 24, 35, 39}),  // AllWitches
    jobs({2, 4, 8, 12, 19, 20, 27, 28, 33, 37}),  // AllMonks
    jobs({1, 3, 5, 9, 32, 36}),                   // BeastKnight
    jobs({2, 4, 8, 12, 33, 37}),                  // Servant
    jobs({1, 3, 7, 11, 34, 38}),                  // Summoner
    jobs({2, 4, 6, 10, 35, 39}),                  // Necromancer
};

constexpr bool isJob(int32 job) { return job >= 0 && job < kJobs; }

}  // namespace

std::string jobName(int32 job) { return getRString(kNames[isJob(job) ? job : 0]); }

std::vector<std::string> jobNames() {
  std::vector<std::string> names;
  for (int32 job = 0; job < kJobs; ++job) names.push_back(jobName(job));
  return names;
}

bool isInGroup(int32 job, JobGroup group) {
  // isJob comes first because shifting by a negative or too large number is undefined. The shift
  // binds tighter than the &, so this tests the job's own bit. The group indexes the table
  // directly and must be one of the enum's values.
  return isJob(job) && kGroups[size_t(group)] >> job & 1;
}

// 0 to 4 are tier 0, 5 to 12 tier 1 and the rest, up to 40, tier 2. A number that is no job gives
// 0.
int32 jobTier(int32 job) { return job < 5 || !isJob(job) ? 0 : job < 13 ? 1 : 2; }

int32 ConvertApprentice(int32 job) {
  constexpr struct {
    int32 first, last, distance;
  } kApprentices[] = {{1, 2, 2}, {5, 8, 4}, {13, 20, 8}, {32, 35, 4}};
  // Each range of apprentices lies a fixed distance below its goals: 5 becomes 5 + 4 = 9, and 20
  // becomes 20 + 8 = 28. It goes one step only, so 9 stays 9.
  for (const auto& [first, last, distance] : kApprentices)
    if (first <= job && job <= last) return job + distance;
  return job;
}

}  // namespace morva
