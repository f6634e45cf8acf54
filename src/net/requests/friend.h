// The player's friends.
#pragma once
#include "net/ask.h"

namespace morva {

void FriendInvite(int32 user);
/// The player strikes somebody off: they are gone at once, and back if the server refuses it. One
/// after the other, since the answer doesn't say whom it is about.
Task<Reply<ResultPacket>> FriendRemove(int32 user, CancelToken token);

}  // namespace morva
