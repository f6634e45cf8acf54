// Profile cards: to read somebody's, and to change one's own.
#pragma once
#include "net/deed.h"
#include "net/packets/profile.h"

namespace morva {

/// Somebody's card.
Task<Reply<CharaProfileAppendPacket>> RequestCharaProfileAppend(int32 uuid, CancelToken token);

/// One of the records that change the player's own. The answer tells that the server has dealt with
/// it, but not reliably how: read the card anew.
template <BearsId Change>
Settling<ResultPacket> RequestCharaProfileUpdate(Change change, CancelToken token) {
  return askAndSettle<ResultPacket, PI_UpdateCharaProfileResult>(change, 30, std::move(token),
                                                                 kStoredAlready, kToldOnlyOnce);
}

}  // namespace morva
