// The player's party: who is asked into it, and who leaves.
#pragma once
#include "net/deed.h"

namespace morva {

/// The server's yes or no is told by its handler, but for the yes to a kick.
using PartyAnswer = Settling<ResultPacket>;

PartyAnswer PartyInvite(int32 user, CancelToken token);
PartyAnswer PartyKick(int32 user, CancelToken token);
/// The player leaves it.
PartyAnswer PartyRemove(CancelToken token);
/// The leader ends it for all.
PartyAnswer PartyDissolution(CancelToken token);
/// The player has been asked into it.
PartyAnswer PartyJoin(int32 leader, CancelToken token);

}  // namespace morva
