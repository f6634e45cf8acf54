// The player's party: who is asked into it, and who leaves.
#pragma once
#include "engine/base/types.h"

namespace morva {

void PartyInvite(int32 user);
void PartyKick(int32 user);
/// The player leaves it.
void PartyRemove();
/// The leader ends it for all.
void PartyDissolution();

}  // namespace morva
