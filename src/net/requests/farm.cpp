#include "net/requests/farm.h"

#include "net/ask.h"
#include "net/packets/account.h"
#include "net/packets/farm.h"

namespace morva {
namespace {

constexpr double kToSow = 10, kToTend = 5;

auto ifAgreed(Done done) {
  return [done = std::move(done)](const ResultPacket& answer) {
    if (answer.result == 0) done();
  };
}

Task<bool> tend(PacketIdToClient id, int32 planter, Done done, CancelToken token) {
  const auto answer = co_await askAndSettle<ResultPacket>(id, AvatarUuidPacket{planter}, kToTend,
                                                          token, ifAgreed(std::move(done)));
  co_return answer && answer->result == 0;
}

}  // namespace

Task<bool> RequestPlants(CancelToken token) {
  co_return bool(co_await ask<CultivationDataVector>(PI_Cultivation, kToSow, token));
}

Task<bool> SendSeeds(CultivationSeedsPacket wish, CancelToken token) {
  const auto answer = co_await ask<CultivationDataPacket>(wish, kToSow, token);
  co_return answer && answer->seedID != 0;
}

Task<bool> SendWatering(int32 planter, Done done, CancelToken token) {
  return tend(PI_CultivationWatering, planter, std::move(done), std::move(token));
}

Task<bool> SendDestruction(int32 planter, Done done, CancelToken token) {
  return tend(PI_CultivationDestruction, planter, std::move(done), std::move(token));
}

Task<std::vector<CultivationHarvestDataPacket>> SendHarvest(int32 planter, Done done,
                                                            CancelToken token) {
  const auto answer = co_await askAndSettle<CultivationHarvestDataPacketVector>(
      PI_CultivationHarvest, AvatarUuidPacket{planter}, kToTend, token,
      [done](const CultivationHarvestDataPacketVector& harvest) {
        if (!harvest.array.empty()) done();
      });
  if (!answer) co_return {};
  co_return answer->array;
}

Task<bool> SendHarvestTaken(HarvestListUpdatePacket wish, Done done, CancelToken token) {
  const auto answer =
      co_await askAndSettle<ResultPacket>(wish, kToTend, token, ifAgreed(std::move(done)));
  co_return answer && answer->result == 0;
}

}  // namespace morva
