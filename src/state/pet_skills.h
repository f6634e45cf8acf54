// What pets' skills are called, and what they add to the player.
#pragma once
#include <optional>
#include <string>

#include "engine/base/bytes.h"

namespace morva {

/// As players read it; none for a skill that there isn't.
std::optional<std::string> petSkillName(int32 skill);
/// For the scripts' interpreter; empty when the skill adds nothing.
ByteView petSkillProgram(int32 skill);

}  // namespace morva
