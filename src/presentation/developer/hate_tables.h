// Whom each monster hates, and how much, as the server said last.
#pragma once
#include <map>

#include "engine/base/types.h"

namespace morva {

struct HateLogicalList {
  std::map<int32, std::map<int32, int32>> monsters;  // by their uuids, and those of whom they hate

  /// -1 when there is none.
  int32 SearchHate(int32 monster, int32 unit) const {
    auto table = monsters.find(monster);
    if (table == monsters.end()) return -1;
    auto found = table->second.find(unit);
    return found == table->second.end() ? -1 : found->second;
  }
};

}  // namespace morva
