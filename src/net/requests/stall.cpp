/*
 * Sends what concerns stalls: changes to the player's own, purchases at others', and searches over
 * all of them. Changes and purchases mostly go through want(), which hands on SendItemsAndPurse as
 * the way to read bag and purse anew. Searches go through search(), which takes the whole or the
 * packed form by a feature setting and gives the same kind of reply for both.
 */
#include "net/requests/stall.h"

#include "net/packets/account.h"
#include "net/packets/stall.h"
#include "net/requests/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/stall.h"

namespace morva {
namespace {

constexpr double kToSearch = 30;

/// The shelves are asked for when they are looked at.
template <class Wish = ZeroPacket>
StallAnswer want(Settled<ResultPacket> id, CancelToken token, const Wish& wish = {}) {
  // The wish defaults to an empty ZeroPacket, so an id alone is enough, as for the takings.
  return askAndSettle<ResultPacket>(id, wish, kPatience, std::move(token), kStoredAlready,
                                    SendItemsAndPurse);
}

}  // namespace

// ---- The player's own

Task<bool> RequestOwnStall(CancelToken token) {
  // The shelves come first; if they don't, the rest isn't asked for.
  if (!co_await ask<ShelfItemListPacket>(PI_VendorShelfList, kPatience, token)) co_return false;
  // Lowered before the second request, or a flag left standing from an earlier reading would end
  // the wait below at once.
  customer().part<Stalls>().isKeepingTold = false;
  send(PI_VendorInfo2);
  // Under one of two ids
  co_return co_await until([] { return customer().part<Stalls>().isKeepingTold; },
                           kPatience.seconds, token);
}

StallAnswer SendShelf(ShelfItemListPacket shelf, CancelToken token) {
  return want(PI_VendorShelfUpdate, std::move(token), shelf);
}
StallAnswer SendStallWords(DialogPacket words, CancelToken token) {
  // The lambda keeps its own copy of the words, since it can run after this function has returned.
  return askAndFollow(
      PI_VendorDialogUpdate, words, kPatience, std::move(token),
      [=] { customer().part<Stalls>().keeping.words = words; }, kToldOnlyOnce);
}
StallAnswer SendShelfOfSeller(ShelfAllocationPacket seller, CancelToken token) {
  return want(seller.id, std::move(token), seller);
}
StallAnswer RequestTakings(CancelToken token) { return want(PI_VendorMoney, std::move(token)); }

Task<Reply<VendorReplyMarketDataPacket>> RequestMarketPrices(int32 itemUuid, int32 vendorIndex,
                                                             CancelToken token) {
  return ask<VendorReplyMarketDataPacket>(
      VendorRequestMarketDataPacket{itemUuid, int16(vendorIndex)}, kPatience, std::move(token));
}

// ---- Others'

Task<Reply<ShelfItemListPacket>> RequestStallGoods(int32 customer, CancelToken token) {
  // The parameter hides the function customer() in this body, so the player's state can't be
  // reached by that name here.
  return ask<ShelfItemListPacket>(PI_VendorOtherShelfList, CustomerUuidPacket{customer}, kPatience,
                                  std::move(token));
}
Task<Reply<DialogPacket>> RequestStallWords(int32 customer, CancelToken token) {
  return ask<DialogPacket>(PI_VendorDialog, CustomerUuidPacket{customer}, kPatience,
                           std::move(token));
}

StallAnswer RequestStallPurchase(BuyPacket wish, bool paysFromBox, CancelToken token) {
  // Naming the type in one branch gives it to the whole conditional; the other id is converted to
  // it.
  return want(paysFromBox ? Settled<ResultPacket>(PI_VendorItemBuyDeposit) : PI_VendorItemBuy,
              std::move(token), wish);
}

StallAnswer RequestRemotePurchase(VendorItemBuyRemoteDepositPacket wish, bool paysFromBox,
                                  CancelToken token) {
  // From the box the wish goes out as it came. From the purse the same buy, price and item are put
  // into another packet, which takes the price as int32.
  if (paysFromBox) return want(wish.id, std::move(token), wish);
  const VendorItemBuyRemotePacket fromPurse{wish.buy, int32(wish.price), wish.item};
  return want(fromPurse.id, std::move(token), fromPurse);
}

// ---- All of them

namespace {

/// The limited search answers with a packed list. Some searches are answered as others.
struct SearchIds {
  // A request and its answer may bear different ids, so both are kept, once for each form of the
  // search.
  PacketIdToClient whole, wholeAnswer, limited, limitedAnswer;
};

// Wish, ids and token are taken by value, because a coroutine lives on after the call and
// references to the caller's objects could dangle.
template <class Wish>
StallSearchResult search(Wish wish, SearchIds ids, CancelToken token) {
  // Any setting other than 1 takes the whole form, whose reply is returned as it stands.
  if (featureConfig().isUseVendorSearchLimit != 1)
    co_return co_await detail::ask<VendorSearchPacketRes>(ids.whole, std::move(wish),
                                                          ids.wholeAnswer, kToSearch, token);
  const auto packed = co_await detail::ask<VendorCompressSearchPacketRes>(
      ids.limited, std::move(wish), ids.limitedAnswer, kToSearch, token);
  // Starts without a record but with the packed reply's ending, so a caller learns why nothing
  // came just as it would from the whole form.
  Reply<VendorSearchPacketRes> reply{nullptr, packed.ending};
  if (packed)
    reply.record =
        std::make_shared<VendorSearchPacketRes>(packed->result, SearchItemArray{packed->list});
  co_return reply;
}

// A search by items goes out as PI_VendorSearchIdArray but is answered as PI_VendorSearch, like
// one by name. One by type and stars is answered like one by stars alone.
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
