// What faith gives, god by god and level by level.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct FaithBonusDB {
  uint8 FaithId = 0;
  int16 Level = 0;
  uint8 UpStatus = 0;  // which status grows by 1
};
struct FaithSkillDB {
  int16 SkillId = 0;
  uint8 FaithId = 0;
  int16 Level = 0;
  std::string Comment;
};

/// Both read their archive at the first call. Empty, and a line in the log, when that fails.
std::vector<FaithBonusDB> FindFaithBonusAll();
std::vector<FaithSkillDB> FindFaithSkillAll();

}  // namespace morva
