/*
 * Buys and sells through one shared path, deal(), to which a purchase is a sale with a negative
 * gain. A granted deal corrects the purse and asks for the bag anew.
 */
#include "net/requests/shop.h"

#include "net/deed.h"
#include "net/requests/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/status.h"

namespace morva {
namespace {

template <class Wish>
Settling<ResultPacket> deal(Wish wish, int32 gain, CancelToken token) {
  constexpr Patience kWait = 30;
  const auto settle = [=](const ResultPacket& answer, const Arrival& arrival) {
    if (answer.result != 0) return;
    // A sale for 50 calls pay(-50); a purchase for 50 has gain -50 and calls pay(50). A purse read
    // anew has the deal in it already, so it is left alone.
    if (!arrival.isReadAnew) customer().part<PlayerStatus>().pay(-gain);
    SendItemList();
  };
  return askAndSettle<ResultPacket>(wish, kWait, std::move(token), settle, SendItemsAndPurse);
}

}  // namespace

Settling<ResultPacket> RequestShopBuy(std::vector<BuyItem2> wares, int32 cost, CancelToken token) {
  if (featureConfig().isUseShopUpperLimitRelease == 1)
    return deal(ShopBuyPacket2{std::move(wares)}, -cost, std::move(token));
  ShopBuyPacket few;
  for (const auto& [item, count] : wares) few.array.push_back({item, int8(count)});
  return deal(std::move(few), -cost, std::move(token));
}

Settling<ResultPacket> RequestShopSell(ShopSellPacket goods, int32 gain, CancelToken token) {
  return deal(std::move(goods), gain, std::move(token));
}

}  // namespace morva
