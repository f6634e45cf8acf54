// The player's friends.
#pragma once
#include "net/ask.h"

namespace morva {

void FriendInvite(int32 user);
/// The player strikes somebody off, who is gone once the server says so.
Settling<ResultPacket> FriendRemove(int32 user, CancelToken token);

}  // namespace morva
