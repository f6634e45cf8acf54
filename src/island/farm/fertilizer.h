// What a fertiliser gives to a plant.
#pragma once
#include <array>
#include <string>

#include "state/item.h"

namespace morva {

/// Of each element, the first being none.
std::array<int32, 7> elementsOf(const ItemDB& fertilizer);
/// A line each.
std::string elementsText(const ItemDB& fertilizer);

}  // namespace morva
