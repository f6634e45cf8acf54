// What the player reads when a buff ends.
#pragma once
#include <string>

#include "battle/types.h"

namespace morva::SkillManager {

/// Of one that is still in its list. Some ends change the player, too.
void writeEndLine(const Buff& buff);
/// What the server removed as a whole, as a set of bits.
void deleteBuffChatLog(int32 removed);

/// A line about the player's own skills, in the colour of refusals.
void tellError(const std::string& text);

}  // namespace morva::SkillManager
