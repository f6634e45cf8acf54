// Players whose words the player doesn't want to read until they leave the game.
#pragma once
#include <set>

#include "engine/base/types.h"

namespace morva {

/// By their uuids.
std::set<int32>& individualFilter();

}  // namespace morva
