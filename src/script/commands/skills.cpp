// What scripts teach. The server knows better, and says so soon.
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "script/engine/interpreter.h"
#include "skills/rules/book.h"
#include "state/master/skill.h"
#include "state/servers.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

using Jobs = uint64;  // a bit each
constexpr Jobs bits(std::initializer_list<int32> list) {
  Jobs all = 0;
  for (int32 job : list) all |= Jobs(1) << job;
  return all;
}

/// Whose skills each job may learn, up to the apprentices of the highest ones.
constexpr Jobs kKnight = bits({0, 1, 3, 5, 9}), kHunter = bits({0, 1, 3, 5, 11}),
               kWizard = bits({0, 2, 4, 6, 10}), kCleric = bits({0, 2, 4, 8, 12}),
               kGladiator = bits({0, 2, 4, 5, 9}), kSorcerer = bits({0, 2, 4, 8, 10});
constexpr Jobs kTeachers[] = {
    bits({0}),       bits({0}),       bits({0}),       bits({0, 1}), bits({0, 2}), bits({0, 1, 3}),
    bits({0, 2, 4}), bits({0, 1, 3}), bits({0, 2, 4}), kKnight,      kWizard,      kHunter,
    kCleric,         kKnight,         kGladiator,      kSorcerer,    kSorcerer,    kHunter,
    kHunter,         kCleric,         kCleric,
};
struct Career {
  int32 first, last;  // these jobs
  int32 apprentice;   // so many jobs before
};
constexpr Career kCareers[] = {{21, 28, 8}, {36, 39, 4}};
constexpr Jobs kApprentices[] = {kKnight, kCleric, kHunter, kWizard};  // from 32 on

bool learnsFrom(int32 job, int32 teacher) {
  constexpr int32 kLast = 40, kFirstApprentice = 32;
  if (job < 0 || job > kLast || teacher < 0 || teacher > kLast) return false;
  Jobs own = Jobs(1) << job;
  for (const auto& [first, last, apprentice] : kCareers)
    if (job >= first && job <= last) job -= apprentice, own |= Jobs(1) << job;
  if (size_t(job) < std::size(kTeachers)) own |= kTeachers[job];
  if (const auto place = size_t(job - kFirstApprentice); place < std::size(kApprentices))
    own |= kApprentices[place];
  return own >> teacher & 1;
}

/// One level after the other; -1 is the first one. In the test world every job learns everything.
void teach(int32 id, ByteNumber wanted, ByteNumber job) {
  const int32 level = int8(wanted.value);
  if (!servers().isTest() && !learnsFrom(Player::Instance()->status.bJobs, int8(job.value)))
    return textLog().say(MSG_ERROR, "native_cant_skill");
  const auto record = SkillManager::getDBSkill(id);
  if (!record) return;
  const auto name = fmt::format("<{}>", record->m_skillName());
  const auto& book = SkillManager::getSkillData();
  const auto known =
      std::ranges::find(book, id, [](const auto& skill) { return skill->m_skillID; });
  if (known == book.end()) {
    auto learnt = std::make_shared<Skill>(*record);
    learnt->m_skillLv = level == -1 ? 1 : level;
    SkillManager::addSkill(std::move(learnt));
    textLog().say(MSG_LOG, "format_native_learn", name);
  } else if (level == (*known)->m_skillLv + 1) {
    (*known)->m_skillLv = level;
    textLog().say(MSG_LOG, "format_native_level_up", name);
  } else if (level > (*known)->m_skillLv) {
    textLog().SetLog(MSG_LOG, name + getRString("script_low_level"));
  } else {
    textLog().SetLog(MSG_ERROR, name + getRString("script_learned_skill"));
  }
}
const auto lessons = command<teach>(181, masked, marks);

/// -1 is all of them. A single one goes when the server says so.
void forget(int32 id, ByteNumber) {
  const auto keeper = SkillManager::Keeper::Instance();
  if (id == -1 && keeper) keeper->skillList.clear();
}
const auto lapses = command<forget>(182, masked, marks);

int32 getSkillLevel(int32 skill) { return SkillManager::getSkillLvByID(skill); }
const auto skillLevels = commands<getSkillLevel>(96, 97, Numbered{96});

/// By the number that the skill had before all were numbered anew.
void checkSkill(Run& run, int32 oldID, int32 level, int32 mode) {
  const auto skill = FindSkillDataByOldID(oldID);
  const int32 own = skill ? SkillManager::getSkillLvByID(skill->ID) : 0;
  const bool isRight = mode == 0 ? own == level : mode == 2 ? own >= level : own <= level;
  run.variables().setResult(own > 0 && isRight);
}
const auto skillChecks = command<checkSkill>(187, masked);

}  // namespace
}  // namespace morva
