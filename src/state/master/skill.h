// What a skill is, whoever has learnt it.
#pragma once
#include <memory>
#include <string>

#include "engine/base/types.h"

namespace morva {

struct SkillDB {
  int32 Index = 0;  // the older number, which some records still use
  int32 ID = 0;
  std::string name;
  int32 MP = 0, MP2 = 0;  // at level 0, and more a level
  int32 attribute = 0, range = 0, delay = 0, flag = 0;
  int32 Type1 = 0, Type2 = 0, Type3 = 0;  // how it starts, which weapon, at whom
  int32 effectID = 0, effectType = 0, SEID = 0;
  std::string comment;
};

/// None, and a line in the log, when there is no such skill.
std::shared_ptr<const SkillDB> FindSkillData(int32 skillID);
std::shared_ptr<const SkillDB> FindSkillDataByOldID(int32 index);
/// Empty when there is no such skill.
std::string GetSkillName(int32 skillID);

/// The highest level that a skill may have now.
int32 GetSealedSkillLv(int32 skillID);

/// Empty when there is no such skill.
std::string GetPetSkillName(int32 skillID);

}  // namespace morva
