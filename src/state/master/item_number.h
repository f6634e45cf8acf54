// Items that bear one name are told apart by numbers.
#pragma once
#include <unordered_map>

#include "engine/base/types.h"

namespace morva {

/// By item, from 1 on: the cheapest of each name has none.
std::unordered_map<int32, int32> GetItemNumbers();

}  // namespace morva
