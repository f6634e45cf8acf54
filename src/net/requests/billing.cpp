#include "net/requests/billing.h"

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
  return ask<BillingItemArray>(PI_BillingList, Patience(seconds), std::move(token));
}

Task<Reply<ResultPacket>> RequestBillingUse(int32 itemId, int32 count, CancelToken token) {
  constexpr Patience kWait = 5;
  const auto* entry = customer().part<PremiumBox>().find(itemId);
  if (!entry) co_return {};
  if (count == 1)
    co_return co_await ask<ResultPacket>(PI_BillingWithdraw, Primal{entry->billingid}, kWait,
                                         token);
  BillingItem wish = *entry;
  wish.num = int16(count);
  co_return co_await ask<ResultPacket, PI_BillingWithdraw>(wish, kWait, token);
}

}  // namespace morva
