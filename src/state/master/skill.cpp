/*
 * Looks up skills in the master database by either of their two numbers. A lookup goes through the
 * Remembered store for its kind of number, which gets a lambda that runs the query and passes the
 * row through found(). GetSkillName builds on FindSkillData, while the seal level and pet names
 * are queried directly, without a store.
 */
#include "state/master/skill.h"

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/text.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/master/query.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kSkills{"SkillMaster",
                        Column{"SkillOldID", &SkillDB::Index},
                        Column{"SkillID", &SkillDB::ID},
                        Column{"SkillName", &SkillDB::name},
                        Column{"BaseMP", &SkillDB::MP},
                        Column{"AddMp", &SkillDB::MP2},
                        Column{"Element", &SkillDB::attribute},
                        Column{"Range", &SkillDB::range},
                        Column{"CoolTime", &SkillDB::delay},
                        Column{"Wide", &SkillDB::flag},
                        Column{"Invoke", &SkillDB::Type1},
                        Column{"Weapon", &SkillDB::Type2},
                        Column{"Target", &SkillDB::Type3},
                        Column{"EffectID", &SkillDB::effectID},
                        Column{"EffectType", &SkillDB::effectType},
                        Column{"Sound", &SkillDB::SEID},
                        Column{"Comment", &SkillDB::comment}};

using Skill = std::shared_ptr<const SkillDB>;
// There are two stores because the same number can mean one skill as SkillID and another as
// SkillOldID.
Global<Remembered<int32, Skill>> skills, skillsByOldID;

// Edits the row while it is still mutable, before it is shared as const. Each "@" in the comment
// is a line break, so "Burns@Slows" becomes two lines. A null row is logged with the number that
// was asked for and passed on as null.
Skill found(std::shared_ptr<SkillDB> skill, int32 id) {
  if (skill)
    skill->comment = replaced(skill->comment, "@", "\n");
  else
    logWarning("Skill is Null {}", id);
  return skill;
}

}  // namespace

Skill FindSkillData(int32 skillID) {
  return skills->get(skillID,
                     [=] { return found(one(kSkills, "WHERE SkillID = ?", skillID), skillID); });
}
Skill FindSkillDataByOldID(int32 index) {
  return skillsByOldID->get(
      index, [=] { return found(one(kSkills, "WHERE SkillOldID = ?", index), index); });
}

std::string GetSkillName(int32 skillID) {
  const auto skill = FindSkillData(skillID);
  return skill ? skill->name : "";
}

// 0xFFFF (65535) means no limit. It is the answer while sealFlag is off, when no query runs, and
// also when SealSkill has no row for the skill.
int32 GetSealedSkillLv(int32 skillID) {
  constexpr int32 kUnlimited = 0xFFFF;
  if (!customer().part<MorvaAvatar>().sealFlag) return kUnlimited;
  return scalar<int32>("SELECT Level FROM SealSkill WHERE SkillId = ?", skillID)
      .value_or(kUnlimited);
}

std::string GetPetSkillName(int32 skillID) {
  return scalar<std::string>("SELECT Name FROM PetSkill WHERE SkillID = ?", skillID).value_or("");
}

}  // namespace morva
