#include "net/requests/house.h"

#include "net/follow.h"
#include "net/packets/house.h"
#include "net/packets/island.h"

namespace morva {

Task<bool> RequestIsPickupHouseAsync(int32 uuid, CancelToken token) {
  auto answer = co_await ask<ResultPacket>(IsPutAwayHousePacket{uuid}, kOrLinkEnds, token);
  co_return answer && answer->result == 1;  // here 1 is yes
}

Settling<ResultPacket> SendHouseAdd(int32 house, int32 island, int32 place,
                                    std::function<void()> added, CancelToken token) {
  return askAndSettle<ResultPacket>(HouseAddPacket{house, int16(island), int16(place)}, kPatience,
                                    std::move(token), ifGranted(std::move(added)), kToldOnlyOnce);
}

namespace {

/// Who isn't answered in time stays on this side. When the server lets them pass all the same, it
/// is sent its way back.
template <class Wish, class Way>
Task<bool> pass(Wish wish, Way back, CancelToken token) {
  const auto waits = std::make_shared<bool>(true);
  const AtEnd stay([=] { *waits = false; });
  const auto answer = co_await askAndSettle<IslandArangeDataPacket>(
                          wish, kPatience, std::move(token),
                          [=](const auto&) {
                            if (!*waits) send(back);
                          },
                          kToldOnlyOnce)
                          .showsItself();
  co_return bool(answer);
}

}  // namespace

Task<bool> SendHouseIn(int32 house, int32 place, CancelToken token) {
  return pass(IslandHouseInPacket{place, house}, IslandHouseOutPacket{house}, std::move(token));
}

Task<bool> SendHouseOut(int32 house, int32 place, CancelToken token) {
  return pass(IslandHouseOutPacket{house}, IslandHouseInPacket{place, house}, std::move(token));
}

}  // namespace morva
