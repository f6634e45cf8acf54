// Game masters are known by their names.
#pragma once
#include <string_view>

namespace morva {

/// Never in English, where players may call themselves so.
bool isGameMasterName(std::string_view name);

}  // namespace morva
