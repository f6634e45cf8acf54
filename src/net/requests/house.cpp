#include "net/requests/house.h"

#include "engine/base/global.h"
#include "net/deed.h"
#include "net/packets/house.h"
#include "net/packets/island.h"
#include "state/customer.h"
#include "state/island.h"

namespace morva {

Task<std::optional<bool>> RequestIsPickupHouseAsync(int32 uuid, CancelToken token) {
  const auto answer = co_await ask<ResultPacket>(IsPutAwayHousePacket{uuid}, kOrLinkEnds, token);
  if (!answer) co_return std::nullopt;
  co_return answer->result == 1;  // here 1 is yes
}

Settling<ResultPacket> SendHouseAdd(int32 house, int32 island, int32 place,
                                    std::function<void()> added, CancelToken token) {
  return askAndSettle<ResultPacket>(HouseAddPacket{house, int16(island), int16(place)}, kPatience,
                                    std::move(token), ifGranted(std::move(added)), kToldOnlyOnce);
}

namespace {

Global<int32> timesAsked;

/// Who isn't let pass in time stays on this side. Should the server agree later, it is sent the way
/// back, unless the player has asked once more: then they go by that answer.
template <class Wish, class Way>
Task<Passage> pass(Wish wish, Way back, CancelToken token) {
  const CancelSource waits(/*cancelWhenDestroyed=*/true);
  const auto follow = [=, time = ++*timesAsked](const IslandArangeDataPacket& otherSide,
                                                const Arrival& answer) {
    if (!answer.isUnheard)
      customer().part<IslandState>().layout = otherSide;
    else if (time == *timesAsked)
      send(back);
  };
  co_return co_await passage(
      askAndSettle<IslandArangeDataPacket>(wish, kPatience, CancelToken(token, waits.token()),
                                           follow, kToldOnlyOnce)
          .showsItself()
          .as([](const auto&) { return true; }),
      token);
}

}  // namespace

Task<Passage> SendHouseIn(int32 house, int32 place, CancelToken token) {
  return pass(IslandHouseInPacket{place, house}, IslandHouseOutPacket{house}, std::move(token));
}

Task<Passage> SendHouseOut(int32 house, int32 place, CancelToken token) {
  return pass(IslandHouseOutPacket{house}, IslandHouseInPacket{place, house}, std::move(token));
}

}  // namespace morva
