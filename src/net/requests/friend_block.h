// Players whom the player doesn't want to hear. They stand in BlockList.
#pragma once
#include "net/deed.h"
#include "net/packets/friend.h"

namespace morva {

/// Both of its lists anew.
Task<bool> ResetBlackListDataAsync(CancelToken token = {});

/// One character, or all of its player's. There has to be room on the list.
Settling<ResultPacket> BlackListAdd(PlayerUuidNamePacket who, bool isWholeAccount,
                                    CancelToken token = {});
/// With all characters of the same player.
Settling<ResultPacket> CustomerBlackListErase(int32 uuid, CancelToken token = {});

}  // namespace morva
