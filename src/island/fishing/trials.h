// What game masters try out while they fish, and what they read of it.
#pragma once
#include <string>

#include "island/fishing/fight.h"
#include "net/packets/fishing.h"

namespace morva::FishingTrials {

/// By what was typed into the chat, where nobody can write while fishing: it holds for all casts.
FishingOdds changed(FishingOdds odds);
/// The player needs do nothing until the fish is landed.
bool goesByItself();

/// As a fish bites. Nobody else reads it.
void tell(const FishingOdds& odds);
std::string noteOn(const Fight& fight, const GraftFishingStartPacketResultUnit& hooked,
                   const FishingOdds& odds);

}  // namespace morva::FishingTrials
