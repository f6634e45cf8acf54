// What a world says of itself at the login: numbers, by their places.
#pragma once
#include <optional>

#include "engine/base/types.h"

namespace morva {

enum class EnvironmentValue : uint8 { Season = 2, LevelCap = 3, CraftCap = 8, Event = 20 };
/// None when the world didn't tell it.
std::optional<int32> environmentValue(EnvironmentValue place);

}  // namespace morva
