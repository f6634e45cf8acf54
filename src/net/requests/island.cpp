/*
 * Takes the player from island to island, and reads and changes what is known of islands. Both
 * ways of travelling set leavesUntil before they ask and put it back to 0 when the answer comes.
 * Changes follow up a yes on the local state, and ask the server for its lists when they go
 * unheard. Layouts go out in one of two ways: SendLayout settles the bag with the answer, while
 * TellLayout pushes the packet out and waits for nothing.
 */
#include "net/requests/island.h"

#include "engine/base/clock.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "net/deed.h"
#include "net/packets/island.h"
#include "net/requests/bag.h"
#include "state/bag.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/farm.h"
#include "state/island.h"
#include "state/pet_care.h"

namespace morva {
namespace {
constexpr double kLongestWay = 60;  // then there is no hope of a yes any more
IslandState& told() { return customer().part<IslandState>(); }
// Meant for tellsIfLate(), for a no that comes when the wait is over. Result 0 passes without a
// word.
void tellRefusal(const IslandLoginPacketRes& answer) {
  if (answer.result != 0)
    customer().part<ChatLog>().add(ChatLog::ERROR, getRString("island_move_miss"_text));
}
}  // namespace

Task<Passage> SendIslandLogin(IslandLoginPacket wish, std::function<void()> enter, double patience,
                              CancelToken token) {
  // Checked before any state is touched, so that a call cancelled beforehand doesn't mark an
  // island as entered or set out farm and pets.
  token.throwIfCancelled();
  told().wasEntered = true;
  customer().part<Farm>().setOut();
  petCare().setOut();
  // A deadline in frame time: asked at 100, it stands at 160 until an answer sets it to 0. It
  // doesn't depend on `patience`, so it can outlast the caller's wait.
  told().leavesUntil = clock().frameTime() + kLongestWay;
  co_return co_await passage(askAndSettle<IslandLoginPacketRes>(
                                 std::move(wish), patience, token,
                                 [enter](const IslandLoginPacketRes& answer) {
                                   // Any answer ends the way, a no as well; only result 0 goes on
                                   // to enter().
                                   told().leavesUntil = 0;
                                   if (answer.result == 0) enter();
                                 },
                                 kToldOnlyOnce)
                                 .tellsIfLate(tellRefusal)
                                 .as([](const auto& answer) { return answer->result == 0; }),
                             token);
}

Task<std::shared_ptr<OtherIslandStatusPacketList>> RequestOtherIslands(int8 type, bool withStall,
                                                                       int32 page,
                                                                       CancelToken token) {
  const OtherIslandTypePacket wish{type, int16(page)};
  // Naming the type for one id lets the other convert to it, as both are answered with the same
  // list.
  const auto id =
      withStall ? Asked<OtherIslandStatusPacketList>(PI_VendorIslandList) : PI_OtherIslandList;
  co_return (co_await ask<OtherIslandStatusPacketList>(id, wish, kPatience, token)).record;
}

Deed<bool> SendIslandSettings(IslandCustomerStatusPacket settings, CancelToken token) {
  return isGranted(
      askAndFollow(
          PI_IslandWriteCustomerStatus, settings, kPatience, std::move(token),
          [=] { told().settings = std::make_shared<IslandCustomerStatusPacket>(settings); },
          [] { send(PI_IslandReadCustomerStatus); })
          .named("island_sub_name"_text));
}

namespace {

void readIslands() { send(GetIslandListPacket{told().owner.avatar}); }
void readIslandsAndBag() {
  readIslands();
  send(PI_GetIslandPremiumList);
  SendItemList();
}

}  // namespace

// What stood there is in the bag

Settling<IslandAddPacketRes> SendIslandAdd(int32 number, int32 item, std::function<void()> follow,
                                           CancelToken token) {
  // A no changes nothing, so nothing is read again. After a yes the caller's own step runs first,
  // then the lists and the bag are asked for. An unheard answer leads to the same questions, but
  // without follow().
  const auto settle = [=](const IslandAddPacketRes& answer) {
    if (answer.result != 0) return;
    follow();
    readIslandsAndBag();
  };
  return askAndSettle<IslandAddPacketRes>(IslandIndexPacket{int16(number), item}, kPatience,
                                          std::move(token), settle, readIslandsAndBag);
}

Settling<IslandAddPacketRes> SendIslandDestruction(int32 number, std::function<void()> follow,
                                                   CancelToken token) {
  const auto settle = [=](const IslandAddPacketRes& answer) {
    if (answer.result != 0) return;
    follow();
    // Two starting places are packed into one number, as hundreds and ones. Whichever names the
    // destroyed island becomes 1, and the other stays: destroying 3 turns 302 into 102, and 303
    // into 101.
    const int32 before = told().islands.invite;
    const auto start = [=](int32 place) { return place == number ? 1 : place; };
    const int32 starts = start(before / 100) * 100 + start(before % 100);
    // Sent only if a start has moved: with 102, destroying 3 leaves the number as it is. The empty
    // token keeps this from ending with the caller's, and nothing here waits for the outcome.
    if (starts != before) SendIslandFirstLogin(starts, {});
    readIslandsAndBag();
  };
  return askAndSettle<IslandAddPacketRes>(IslandDestructionPacket{int16(number)}, kPatience,
                                          std::move(token), settle, readIslandsAndBag);
}

Deed<bool> SendIslandFirstLogin(int32 places, CancelToken token) {
  const IslandFirstLoginSavePacket wish{int16(places)};
  return isGranted(askAndFollow(
                       wish.id, wish, kPatience, std::move(token),
                       [=] {
                         // The start is held twice, in the island list and in the settings, and
                         // both have to change together. The settings may not have been read yet,
                         // hence the test for null.
                         told().islands.invite = wish.startIsland;
                         if (told().settings) told().settings->startIsland = wish.startIsland;
                       },
                       [] {
                         readIslands();
                         send(PI_IslandReadCustomerStatus);
                       })
                       .named("island_login_starts"_text));
}

Task<Passage> SendIslandMove(int32 number, std::function<void()> enter, CancelToken token) {
  told().leavesUntil = clock().frameTime() + kLongestWay;
  // The answer is the layout of the island itself and no result is looked at, so any answer
  // enters, unlike in SendIslandLogin.
  co_return co_await passage(askAndSettle<IslandArangeDataPacket>(
                                 IslandMovePacket{number}, kPatience, token,
                                 [enter](const auto&) {
                                   told().leavesUntil = 0;
                                   enter();
                                 },
                                 kToldOnlyOnce)
                                 .showsItself()
                                 .as([](const auto&) { return true; }),
                             token);
}

Task<bool> RequestIslandList(CancelToken token) {
  const GetIslandListPacket wish{told().owner.avatar};
  const auto answer = co_await ask<GetIslandListPacketRes>(wish, kPatience, token);
  // False when no answer came as well as when the server refused.
  co_return answer && answer->result == 0;
}

Task<bool> RequestIslandSettings(CancelToken token) {
  // Settings that are there already are taken as they are, without a question.
  if (!told().settings)
    co_await ask<IslandCustomerStatusPacket>(PI_IslandReadCustomerStatus, kPatience, token);
  // Looks at the state and not at the reply: an answer counts only if it has put the settings in
  // place.
  co_return bool(told().settings);
}

Task<bool> RequestIslandPaidItems(CancelToken token) {
  constexpr double kForAll = 60;
  told().paidItems.clear();
  // Reset before asking, or the wait at the end would be met at once by the flag from last time.
  told().hasPaidItems = false;
  if (!co_await ask<IslandBillingObjectPacketArray>(PI_GetIslandPremiumList, kForAll, token))
    co_return false;
  // The first answer alone isn't enough; the wait goes on until hasPaidItems is set. Each of the
  // two waits has its own 60, so the call can take up to 120.
  co_return co_await until([] { return told().hasPaidItems; }, kForAll, token);
}

Task<bool> RequestIslandPoints(CancelToken token) {
  constexpr double kToCount = 30;
  co_return bool(co_await ask<IslandPointPacketRes>(PI_IslandPoint, kToCount, token));
}

namespace {

constexpr double kToStore = 10;

/// Not before: until then nobody knows whether the server counts the layout already. What is never
/// answered goes out again with the next one.
void settleBag(const ResultPacket& /*answer*/) {
  // The result isn't looked at, so a refused layout counts as answered, too.
  customer().part<ItemBag>().layoutAnswered();
  SendItemList();
}

}  // namespace

Settling<ResultPacket> SendLayout(const IslandArangeDataPacket& island) {
  // Takes no token from the caller, so a screen that goes away can't call off the wait for this
  // answer, on which the bag depends.
  return askAndSettle<ResultPacket>(PI_IslandWriteArange, island, kToStore, {}, settleBag,
                                    kToldOnlyOnce);
}
Settling<ResultPacket> SendLayout(const HouseWriteArangePacket& house) {
  return askAndSettle<ResultPacket>(house, kToStore, {}, settleBag, kToldOnlyOnce);
}

namespace {

// Used where nobody stays to hear an answer. The id comes as an argument, since one layout goes
// out under a given id and the other under its packet's own.
template <class Layout>
bool tellAtOnce(uint16 id, const Layout& layout) {
  auto& socket = clientSocket();
  const bool isSent = socket.SendPacket(id, layout);
  // Flushing hands the packet on now instead of leaving it to a later turn. True means that the
  // socket took it, not that the server has it.
  if (isSent) socket.Tcp().flush();
  return isSent;
}

}  // namespace

bool TellLayout(const IslandArangeDataPacket& island) {
  return tellAtOnce(PI_IslandWriteArange, island);
}
bool TellLayout(const HouseWriteArangePacket& house) { return tellAtOnce(house.id, house); }

}  // namespace morva
