// What pets' skills are called.
#pragma once
#include <optional>
#include <string>

#include "engine/base/types.h"

namespace morva {

/// As players read it; none for a skill that there isn't.
std::optional<std::string> petSkillName(int32 skill);

}  // namespace morva
