#include "net/requests/billing.h"

#include "net/ask.h"
#include "net/packets/billing.h"

namespace morva {

Task<std::optional<int32>> RequestBillingItemCount(int32 itemId, CancelToken token) {
  auto answer = co_await ask<RequestBillingItemCountPacketRes>(
      RequestBillingItemCountPacket{itemId}, kPatience, token);
  if (!answer) co_return std::nullopt;
  co_return answer->itemCount;
}

Task<bool> RequestPremiumBox(double seconds, CancelToken token) {
  co_return bool(co_await ask<BillingItemArray>(PI_BillingList, Patience(seconds), token));
}

}  // namespace morva
