/*
 * Counts an item, reads the premium box and uses items out of it. Use looks the item up in the
 * stored box, so that must have come first.
 */
#include "net/requests/billing.h"

#include "net/deed.h"
#include "state/billing.h"
#include "state/customer.h"

namespace morva {

Task<std::optional<int32>> RequestBillingItemCount(int32 itemId, CancelToken token) {
  auto answer = co_await ask<RequestBillingItemCountPacketRes>(
      RequestBillingItemCountPacket{itemId}, kPatience, token);
  if (!answer) co_return std::nullopt;
  co_return answer->itemCount;
}

Task<Reply<BillingItemArray>> RequestPremiumBox(double seconds, CancelToken token) {
  // This is no coroutine, so the box is emptied on the call itself, before anyone awaits the task.
  customer().part<PremiumBox>().items.reset();
  return ask<BillingItemArray>(PI_BillingList, Patience(seconds), std::move(token));
}

Settling<ResultPacket> RequestBillingUse(int32 itemId, int32 count, CancelToken token) {
  const auto* entry = customer().part<PremiumBox>().find(itemId);
  if (!entry) return {};
  // One is asked for by its billingid alone. For 3, a copy of the entry goes out with num 3, and
  // the stored entry keeps its own.
  if (count == 1)
    return askAndSettle<ResultPacket>(PI_BillingWithdraw, Primal{entry->billingid}, kPatience,
                                      std::move(token), ifGranted(SendPremiumBox), SendPremiumBox);
  BillingItem wish = *entry;
  wish.num = int16(count);
  return askAndSettle<ResultPacket, PI_BillingWithdraw>(wish, kPatience, std::move(token),
                                                        ifGranted(SendPremiumBox), SendPremiumBox);
}

}  // namespace morva
