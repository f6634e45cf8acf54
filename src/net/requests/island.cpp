#include "net/requests/island.h"

#include "engine/base/clock.h"
#include "engine/task/waits.h"
#include "net/follow.h"
#include "net/packets/island.h"
#include "net/requests/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/farm.h"
#include "state/island.h"
#include "state/pet_care.h"

namespace morva {
namespace {
constexpr double kLongestWay = 60;  // then there is no hope of a yes any more
IslandState& told() { return customer().part<IslandState>(); }
}  // namespace

Task<bool> SendIslandLogin(IslandLoginPacket wish, std::function<void()> enter, double patience,
                           CancelToken token) {
  token.throwIfCancelled();
  told().wasEntered = true;
  customer().part<Farm>().setOut();
  petCare().setOut();
  told().leavesUntil = clock().frameTime() + kLongestWay;
  const auto answer = co_await askAndSettle<IslandLoginPacketRes>(
                          std::move(wish), patience, std::move(token),
                          [enter](const IslandLoginPacketRes& answer) {
                            told().leavesUntil = 0;
                            if (answer.result == 2)
                              clientSocket().ConnectStatus = eConnection::ServerStop;
                            if (answer.result == 0) enter();
                          },
                          kToldOnlyOnce)
                          .showsItself();
  co_return answer && answer->result == 0;
}

Task<std::shared_ptr<OtherIslandStatusPacketList>> RequestOtherIslands(int8 type, bool withStall,
                                                                       int32 page,
                                                                       CancelToken token) {
  const OtherIslandTypePacket wish{type, int16(page)};
  const auto id =
      withStall ? Asked<OtherIslandStatusPacketList>(PI_VendorIslandList) : PI_OtherIslandList;
  co_return (co_await ask<OtherIslandStatusPacketList>(id, wish, kPatience, token)).record;
}

Task<bool> SendIslandSettings(IslandCustomerStatusPacket settings, CancelToken token) {
  told().settings.reset();  // whatever comes of it, the server tells them anew
  const auto answer = co_await ask<ResultPacket>(PI_IslandWriteCustomerStatus, std::move(settings),
                                                 kPatience, token);
  co_return answer && answer->result == 0;
}

namespace {

void readIslands() { send(GetIslandListPacket{told().owner.avatar}); }
void readIslandsAndBag() { readIslands(), SendItemList(); }

}  // namespace

Settling<IslandAddPacketRes> SendIslandAdd(int32 number, int32 item, CancelToken token) {
  return askAndSettle<IslandAddPacketRes>(IslandIndexPacket{int16(number), item}, kPatience,
                                          std::move(token), kStoredAlready, readIslandsAndBag);
}

Settling<IslandAddPacketRes> SendIslandDestruction(int32 number, CancelToken token) {
  return askAndSettle<IslandAddPacketRes>(IslandDestructionPacket{int16(number)}, kPatience,
                                          std::move(token), kStoredAlready, readIslandsAndBag);
}

Task<bool> SendIslandFirstLogin(int32 places, CancelToken token) {
  const IslandFirstLoginSavePacket wish{int16(places)};
  return isGranted(askAndFollow(
                       wish.id, wish, kPatience, std::move(token),
                       [=] {
                         told().islands.invite = wish.startIsland;
                         if (told().settings) told().settings->startIsland = wish.startIsland;
                       },
                       [] {
                         readIslands();
                         send(PI_IslandReadCustomerStatus);
                       })
                       .showsItself());
}

Task<bool> SendIslandMove(int32 number, std::function<void()> enter, CancelToken token) {
  told().leavesUntil = clock().frameTime() + kLongestWay;
  const auto answer = co_await askAndSettle<IslandArangeDataPacket>(
                          IslandMovePacket{number}, kPatience, std::move(token),
                          [enter](const auto&) {
                            told().leavesUntil = 0;
                            enter();
                          },
                          kToldOnlyOnce)
                          .showsItself();
  co_return bool(answer);
}

Task<bool> RequestIslandList(CancelToken token) {
  const GetIslandListPacket wish{told().owner.avatar};
  const auto answer = co_await ask<GetIslandListPacketRes>(wish, kPatience, token);
  co_return answer && answer->result == 0;
}

Task<bool> RequestIslandSettings(CancelToken token) {
  if (!told().settings)
    co_await ask<IslandCustomerStatusPacket>(PI_IslandReadCustomerStatus, kPatience, token);
  co_return bool(told().settings);
}

Task<bool> RequestIslandPaidItems(CancelToken token) {
  constexpr double kForAll = 60;
  told().paidItems.clear();
  told().hasPaidItems = false;
  if (!co_await ask<IslandBillingObjectPacketArray>(PI_GetIslandPremiumList, kForAll, token))
    co_return false;
  co_return co_await until([] { return told().hasPaidItems; }, kForAll, token);
}

Task<bool> RequestIslandPoints(CancelToken token) {
  constexpr double kToCount = 30;
  co_return bool(co_await ask<IslandPointPacketRes>(PI_IslandPoint, kToCount, token));
}

namespace {

constexpr double kToStore = 10;

void settleBag(const ResultPacket& /*answer*/) {
  customer().part<ItemBag>().layoutAnswered();
  SendItemList();
}

}  // namespace

Settling<ResultPacket> SendLayout(const IslandArangeDataPacket& island) {
  return askAndSettle<ResultPacket>(PI_IslandWriteArange, island, kToStore, {}, settleBag,
                                    SendItemList);
}
Settling<ResultPacket> SendLayout(const HouseWriteArangePacket& house) {
  return askAndSettle<ResultPacket>(house, kToStore, {}, settleBag, SendItemList);
}

bool TellLayout(const IslandArangeDataPacket& island) {
  if (!send(PI_IslandWriteArange, island)) return false;
  clientSocket().Tcp().flush();
  return true;
}
bool TellLayout(const HouseWriteArangePacket& house) {
  if (!send(house)) return false;
  clientSocket().Tcp().flush();
  return true;
}

}  // namespace morva
