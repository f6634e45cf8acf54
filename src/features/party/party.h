// What the player's party, friends and guild make possible.
#pragma once
#include "engine/base/types.h"

namespace morva::GroupManager {

/// Whether somebody can be asked for something: friends and guild members play, others are near.
bool GetTargetOnlinFlag(int32 uuid);
/// Without a party, whether the player has it. Apprentices count as what they learn.
bool JobExistsAtTheParty(int32 job);

}  // namespace morva::GroupManager
