// What scripts know of the player's character, by number.
#pragma once
#include "engine/base/types.h"

namespace morva {

class Script;

/// 0 for a number that says nothing.
int32 readCharacterParameter(const Script& script, int32 id);
void writeCharacterParameter(Script& script, int32 id, int32 value);

}  // namespace morva
