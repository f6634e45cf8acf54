// The player's friends.
#pragma once
#include "net/deed.h"

namespace morva {

/// Its handler tells the yes or no.
Settling<ResultPacket> FriendInvite(int32 user, CancelToken token);
/// The player has been asked. A no is told by its handler.
Settling<ResultPacket> FriendJoin(int32 user, CancelToken token);
/// The player strikes somebody off, who is gone once the server says so.
Settling<ResultPacket> FriendRemove(int32 user, CancelToken token);

}  // namespace morva
