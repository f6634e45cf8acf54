// Who wants to trade with whom.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Of those who live near, the last one, whom everybody always sees, wants to trade with the
/// player.
void beAskedToTrade(Person& who);

}  // namespace morva::sample
