// The items that cost money.
#pragma once
#include <optional>

#include "net/deed.h"
#include "net/packets/billing.h"

namespace morva {

/// How many of one the player has. None when the server doesn't tell.
Task<std::optional<int32>> RequestBillingItemCount(int32 itemId, CancelToken token = {});

/// Has the server tell the player's whole box.
inline void SendPremiumBox() { send(PI_BillingList); }
/// Reads the player's whole box into the store. Until it has come nothing is known of it: some of
/// it may have been bought since.
Task<Reply<BillingItemArray>> RequestPremiumBox(double seconds, CancelToken token = {});
/// Takes so many of one out of the box, which uses them, and has the box told anew. Nothing is
/// asked when there is none.
Settling<ResultPacket> RequestBillingUse(int32 itemId, int32 count, CancelToken token = {});

}  // namespace morva
