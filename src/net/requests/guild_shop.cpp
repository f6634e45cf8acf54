#include "net/requests/guild_shop.h"

#include "net/requests/bag.h"

namespace morva {

Task<Reply<ResultPacket>> RequestGuildShopBuy(Compressed<BuyGuildShopPacket> wares,
                                              CancelToken token) {
  constexpr Patience kWait = 3;
  const auto settle = [](const ResultPacket& answer) {
    if (answer.result == 0) SendItemList();
  };
  return askAndSettle<ResultPacket>(PI_BuyGuildShop, std::move(wares), kWait, std::move(token),
                                    settle);
}

}  // namespace morva
