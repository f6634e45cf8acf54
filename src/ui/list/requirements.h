// What something takes, in a list of RequirementRows: what the player lacks is red.
#pragma once
#include <string>
#include <vector>

#include "ui/list/list_scroll.h"

namespace morva {

struct Requirement {
  std::string name, amount;
  bool isMet = false;
  const char* refusal = nullptr;  // what the player reads who lacks it
};
void showRequirements(ListScroll& list, const std::vector<Requirement>& needs);

}  // namespace morva
