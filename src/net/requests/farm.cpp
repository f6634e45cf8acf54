#include "net/requests/farm.h"

#include "net/follow.h"
#include "net/packets/account.h"
#include "net/packets/farm.h"

namespace morva {
namespace {

constexpr double kToSow = 10, kToTend = 5;

void readPlants() { send(PI_Cultivation); }

}  // namespace

Task<bool> RequestPlants(CancelToken token) {
  co_return bool(co_await ask<CultivationDataVector>(PI_Cultivation, kToSow, token));
}

Task<bool> SendSeeds(CultivationSeedsPacket wish, CancelToken token) {
  const auto answer = co_await askAndSettle<CultivationDataPacket>(
      wish, kToSow, token, [](const CultivationDataPacket&) {}, readPlants);
  co_return answer && answer->seedID != 0;
}

Task<bool> SendWatering(int32 planter, Done done, CancelToken token) {
  return askAndFollow(PI_CultivationWatering, AvatarUuidPacket{planter}, kToTend, std::move(token),
                      std::move(done), readPlants);
}

Task<bool> SendDestruction(int32 planter, Done done, CancelToken token) {
  return askAndFollow(PI_CultivationDestruction, AvatarUuidPacket{planter}, kToTend,
                      std::move(token), std::move(done), readPlants);
}

Task<std::vector<CultivationHarvestDataPacket>> SendHarvest(int32 planter, Done done,
                                                            CancelToken token) {
  const auto answer = co_await askAndSettle<CultivationHarvestDataPacketVector>(
      PI_CultivationHarvest, AvatarUuidPacket{planter}, kToTend, token,
      [done](const CultivationHarvestDataPacketVector& harvest) {
        if (!harvest.array.empty()) done();
      },
      readPlants);
  if (!answer) co_return {};
  co_return answer->array;
}

Task<bool> SendHarvestTaken(HarvestListUpdatePacket wish, Done done, CancelToken token) {
  return askAndFollow(PI_HarvestListUpdate, std::move(wish), kToTend, std::move(token),
                      std::move(done), kToldOnlyOnce);
}

}  // namespace morva
