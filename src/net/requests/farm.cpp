/*
 * Reads what grows, and sends what the player does with planters and harvests. Each action hands
 * on its done, for the server's yes, and a way to read things again. Bare results go through
 * askAndFollow; answers with a record of their own go through askAndSettle, with a callback that
 * tells a yes from a refusal by what the record holds.
 */
#include "net/requests/farm.h"

#include "net/deed.h"
#include "net/packets/account.h"
#include "net/packets/farm.h"
#include "net/requests/bag.h"

namespace morva {
namespace {

// The same request as in RequestPlants, but nobody waits for the answer.
void readPlants() { send(PI_Cultivation); }

}  // namespace

Task<bool> RequestPlants(CancelToken token) {
  co_return bool(co_await ask<CultivationDataVector>(PI_Cultivation, kPatience, token));
}

Settling<CultivationDataPacket> SendSeeds(CultivationSeedsPacket wish, Done done,
                                          CancelToken token) {
  return askAndSettle<CultivationDataPacket>(
      wish, kPatience, std::move(token),
      [done](const CultivationDataPacket& plant) {
        // A seedID of 0 is the refusal, so done isn't called.
        if (plant.seedID != 0) done();
      },
      readPlants);
}

Settling<ResultPacket> SendWatering(int32 planter, Done done, CancelToken token) {
  // The record is the one for avatars, but the uuid in it is the planter's.
  return askAndFollow(PI_CultivationWatering, AvatarUuidPacket{planter}, kPatience,
                      std::move(token), std::move(done), readPlants);
}

Settling<ResultPacket> SendDestruction(int32 planter, Done done, CancelToken token) {
  return askAndFollow(PI_CultivationDestruction, AvatarUuidPacket{planter}, kPatience,
                      std::move(token), std::move(done), readPlants);
}

Settling<CultivationHarvestDataPacketVector> SendHarvest(int32 planter, Done done,
                                                         CancelToken token) {
  return askAndSettle<CultivationHarvestDataPacketVector>(
      PI_CultivationHarvest, AvatarUuidPacket{planter}, kPatience, std::move(token),
      [done](const CultivationHarvestDataPacketVector& harvest) {
        // An empty harvest isn't a success with nothing in it: done stays uncalled.
        if (!harvest.array.empty()) done();
      },
      readPlants);
}

Settling<ResultPacket> SendHarvestTaken(HarvestListUpdatePacket wish, Done done,
                                        CancelToken token) {
  // What was taken shows in the bag. Nobody tells what was thrown away, and an equal stack may be
  // left that would follow it.
  const Reread reread = wish.type == wish.TAKE ? Reread(SendItemList) : kToldOnlyOnce;
  return askAndFollow(PI_HarvestListUpdate, wish, kPatience, std::move(token), std::move(done),
                      reread);
}

}  // namespace morva
