#include "net/requests/stall.h"

#include "net/follow.h"
#include "net/packets/account.h"
#include "net/packets/stall.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/stall.h"

namespace morva {
namespace {

constexpr double kOfStalls = 5, kToSearch = 30;

Stalls& ownStall() { return customer().part<Stalls>(); }

// ---- What the server is asked for anew once it has agreed to a change

Task<bool> requestGoods(CancelToken token = {}) {
  ownStall().goods.reset();
  co_return bool(co_await ask<ShelfItemListPacket>(PI_VendorShelfList, kOfStalls, token));
}

Task<bool> requestKeeping(CancelToken token = {}) {
  ownStall().keeping.reset();
  if (featureConfig().isUseIslandVendorMoreMoney == 1)
    co_return bool(co_await ask<Infomation2LongLongPacket>(PI_VendorInfo2, kOfStalls, token));
  co_return bool(co_await ask<Infomation2Packet>(PI_VendorInfo2, kOfStalls, token));
}

/// Two of the requests change what only the server can reckon.
template <class Wish>
StallAnswer changeStall(PacketIdToClient id, Wish wish, Task<bool> (*request)(CancelToken),
                        bool (*isTold)(), CancelToken token) {
  auto answer = co_await askAndSettle<ResultPacket>(id, std::move(wish), kOfStalls, token,
                                                    ifGranted([=] { request({}); }));
  if (answer && answer->result == 0 && !co_await until(isTold, kOfStalls, token))
    answer = {nullptr, Ending::TimedOut};
  co_return answer;
}

}  // namespace

// ---- The player's own

Task<bool> RequestOwnStall(CancelToken token) {
  co_return (ownStall().goods || co_await requestGoods(token)) &&
      (ownStall().keeping || co_await requestKeeping(token));
}

StallAnswer SendShelf(ShelfItemListPacket shelf, CancelToken token) {
  return changeStall(
      PI_VendorShelfUpdate, std::move(shelf), requestGoods,
      [] { return ownStall().goods.has_value(); }, std::move(token));
}

StallAnswer RequestTakings(CancelToken token) {
  return changeStall(
      PI_VendorMoney, ZeroPacket{}, requestKeeping, [] { return ownStall().keeping.has_value(); },
      std::move(token));
}

StallAnswer SendStallWords(DialogPacket words, CancelToken token) {
  const auto follow = [=] {
    if (auto& keeping = ownStall().keeping) keeping->words = words;
  };
  return askAndSettle<ResultPacket>(PI_VendorDialogUpdate, words, kOfStalls, std::move(token),
                                    ifGranted(follow));
}

StallAnswer SendStallFigure(ShelfAllocationPacket figure, CancelToken token) {
  const auto follow = [=] {
    if (!ownStall().keeping) return;
    auto& figures = ownStall().keeping->figures;
    std::erase_if(figures, [&](const auto& one) { return one.arrangeuuid == figure.arrangeuuid; });
    figures.push_back(figure);
  };
  return askAndSettle<ResultPacket>(figure, kOfStalls, std::move(token), ifGranted(follow));
}

Task<Reply<VendorReplyMarketDataPacket>> RequestMarketPrices(int32 itemUuid, int32 vendorIndex,
                                                             CancelToken token) {
  return ask<VendorReplyMarketDataPacket>(
      VendorRequestMarketDataPacket{itemUuid, int16(vendorIndex)}, kOfStalls, std::move(token));
}

// ---- Others'

Task<Reply<ShelfItemListPacket>> RequestStallGoods(int32 customer, CancelToken token) {
  return ask<ShelfItemListPacket>(PI_VendorOtherShelfList, CustomerUuidPacket{customer}, kOfStalls,
                                  std::move(token));
}
Task<Reply<DialogPacket>> RequestStallWords(int32 customer, CancelToken token) {
  return ask<DialogPacket>(PI_VendorDialog, CustomerUuidPacket{customer}, kOfStalls,
                           std::move(token));
}

StallAnswer RequestStallPurchase(BuyPacket wish, bool paysFromBox, CancelToken token) {
  return ask<ResultPacket>(paysFromBox ? PI_VendorItemBuyDeposit : PI_VendorItemBuy, wish,
                           kOfStalls, std::move(token));
}

StallAnswer RequestRemotePurchase(VendorItemBuyRemoteDepositPacket wish, bool paysFromBox,
                                  CancelToken token) {
  if (paysFromBox) return ask<ResultPacket>(std::move(wish), kOfStalls, std::move(token));
  return ask<ResultPacket>(VendorItemBuyRemotePacket{wish.buy, int32(wish.price), wish.item},
                           kOfStalls, std::move(token));
}

// ---- All of them

namespace {

/// The limited search answers with a packed list. Some searches are answered as others.
struct SearchIds {
  PacketIdToClient whole, wholeAnswer, limited, limitedAnswer;
};

template <class Wish>
StallSearchResult search(Wish wish, SearchIds ids, CancelToken token) {
  if (featureConfig().isUseVendorSearchLimit != 1)
    co_return co_await detail::ask<VendorSearchPacketRes>(ids.whole, std::move(wish),
                                                          ids.wholeAnswer, kToSearch, token);
  const auto packed = co_await detail::ask<VendorCompressSearchPacketRes>(
      ids.limited, std::move(wish), ids.limitedAnswer, kToSearch, token);
  Reply<VendorSearchPacketRes> reply{nullptr, packed.ending};
  if (packed)
    reply.record =
        std::make_shared<VendorSearchPacketRes>(packed->result, SearchItemArray{packed->list});
  co_return reply;
}

constexpr SearchIds kByName{PI_VendorSearch, PI_VendorSearch, PI_VendorSearchLimit,
                            PI_VendorSearchLimit},
    kByItems{PI_VendorSearchIdArray, PI_VendorSearch, PI_VendorSearchIdArrayLimit,
             PI_VendorSearchLimit},
    kByStars{PI_VendorSearchStar, PI_VendorSearchStar, PI_VendorSearchStarLimit,
             PI_VendorSearchStarLimit},
    kByTypeAndStars{PI_VendorSearchStarAssignType, PI_VendorSearchStar,
                    PI_VendorSearchStarAssignTypeLimit, PI_VendorSearchStarLimit};

}  // namespace

StallSearchResult SearchStalls(VendorSearchPacket name, CancelToken token) {
  return search(std::move(name), kByName, std::move(token));
}
StallSearchResult SearchStalls(ItemIdArray items, CancelToken token) {
  return search(std::move(items), kByItems, std::move(token));
}
StallSearchResult SearchStalls(StarSearch stars, CancelToken token) {
  return search(stars, kByStars, std::move(token));
}
StallSearchResult SearchStalls(StarSearchAssignType stars, CancelToken token) {
  return search(stars, kByTypeAndStars, std::move(token));
}

}  // namespace morva
