/*
 * Sends what the player does while fishing and with the catch. Putting fish into the box and
 * selling them from it go through settle, which hands the sold and the kept fish to the Fishing
 * store once the server says yes. The other requests don't change that store here.
 */
#include "net/requests/fishing.h"

#include "net/deed.h"
#include "net/packets/account.h"
#include "net/packets/fishing.h"
#include "net/packets/island.h"
#include "net/requests/bag.h"
#include "state/customer.h"
#include "state/fishing.h"

namespace morva {
namespace {

// Read anew on each call, so that a request goes out for the character who is logged in then.
AvatarUuidPacket self() { return {customer().loginAvatarUuid}; }

template <class Wish>
Settling<ResultPacket> settle(Settled<ResultPacket> id, const Wish& wish, Catch sold, Catch kept,
                              CancelToken token, Reread reread = kToldOnlyOnce) {
  // Both catches move into the callback, because it may run after this function has returned.
  // Until a yes the store stays as it was.
  return askAndFollow(
      id, wish, kPatience, std::move(token),
      [sold = std::move(sold), kept = std::move(kept)] {
        customer().part<Fishing>().change(sold, kept);
      },
      reread);
}

}  // namespace

Settling<GraftFishingStartPacketResult> RequestFishingStart(int32 bait, CancelToken token) {
  return askAndSettle<GraftFishingStartPacketResult>(FishingModeStartPacket{self().uuid, bait},
                                                     kPatience, std::move(token), kStoredAlready,
                                                     SendItemList);
}

void SendFishingFight() { send(PI_Graft_FishingFightStart, self()); }
void SendFishingPosition(const GraftFishingFightPacket& fish) { send(fish); }

Task<bool> RequestFishingInterruption(CancelToken token) {
  // The answer tells nothing but that it came, and that is the result.
  co_return bool(co_await ask<ZeroPacket>(PI_Graft_FishingInterruption, self(), kPatience, token));
}

Settling<ZeroPacket> RequestCatchSale(CancelToken token) {
  return askAndSettle<ZeroPacket>(PI_Graft_FishingResultSell, self(), kPatience, std::move(token),
                                  kStoredAlready, kToldOnlyOnce);
}

Settling<ResultPacket> RequestCatchIntoBox(Catch caught, CancelToken token) {
  // The server gets only the character's uuid; the caught fish are for the store, as kept, with
  // none sold.
  return settle(PI_Graft_FishingResultAddFish, self(), {}, std::move(caught), std::move(token));
}

Settling<ResultPacket> RequestFishSale(Catch sold, Catch kept, CancelToken token) {
  GraftFishingBoxSellPacketArray wish;
  // The server gets the ids and uuids. This must be done before sold is moved away below.
  for (const auto& fish : sold) wish.array.push_back({fish.fishID, fish.uuid});
  return settle(PI_Graft_FishingResultBundleSell, wish, std::move(sold), std::move(kept),
                std::move(token));
}

Settling<ResultPacket> RequestFishSale(GraftFishDataPacket sold, CancelToken token) {
  const GraftFishingBoxSellUnitPacket wish{sold.fishID, sold.uuid};
  // The store gets a catch of this one fish as sold and an empty one as kept.
  return settle(PI_Graft_FishingMenuSell, wish, {sold}, {}, std::move(token),
                [] { send(PI_IslandPoint); });  // which it was sold for
}

}  // namespace morva
