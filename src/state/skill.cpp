/*
 * Looks the skill up in the suspended list; an empty list suspends nothing.
 */
#include "state/skill.h"

#include <algorithm>

#include "state/customer.h"

namespace morva {

bool isInvalidPassiveSkill(int32 skillID) {
  return std::ranges::count(customer().part<SkillState>().suspended.array, skillID) > 0;
}

}  // namespace morva
