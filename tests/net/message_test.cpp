/*
 * Checks that server messages, once read by the receive handlers, queue up in the customer's
 * ServerMessageManager until take() hands them over and empties the queue. Both tests share the
 * one customer(), so each drains what it has queued.
 */
#include "state/message.h"

#include "state/bag.h"
#include "state/customer.h"
#include "tests/net/received.h"

namespace morva {
namespace {

TEST(ServerMessages, waitInLineUnderTheirIds) {
  const Bytes number{0, 0, 0, 7};
  // receive() returns the error it met, so false means the payload was read; this id takes an
  // empty payload as well as four bytes.
  EXPECT_FALSE(gameHandlers[PI_MesItemFull]->receive(PI_MesItemFull, {}));  // or with an item's id
  for (auto id : {PI_MesAddAbnormal, PI_MesItemUse, PI_MesItemFull})
    EXPECT_FALSE(gameHandlers[id]->receive(id, number));
  customer().Init();  // a login changes nothing here

  // They come out in the order of arrival, not of their ids: the empty PI_MesItemFull is first,
  // and its second one last.
  auto messages = customer().part<ServerMessageManager>().take();
  ASSERT_EQ(messages.size(), 4);
  EXPECT_EQ(messages[0].id, PI_MesItemFull);
  EXPECT_EQ(std::get<MesAbnormalPacket>(messages[1].body).abnormal, 7);
  EXPECT_EQ(std::get<MesItemPacket>(messages[2].body).itemId, 7);
  EXPECT_TRUE(customer().part<ServerMessageManager>().take().empty());
}

TEST(ServerMessages, tellOfNoGainThatWaitsForRoom) {
  customer().part<ItemBag>().hold({.id = 2, .uuid = 9});
  // Item 2 is on hold in the bag, so of the gains 1, 2 and 3 in this one packet only 1 and 3
  // become messages.
  received(PI_MesItemAdd, MesItemAddPacketRes{{{1, 1}, {2, 1}, {3, 1}}});
  std::vector<int32> told;
  for (const auto& message : customer().part<ServerMessageManager>().take())
    told.push_back(std::get<MesItemaAddUnitPacket>(message.body).itemid);
  EXPECT_EQ(told, (std::vector<int32>{1, 3}));
  customer().Init();
}

}  // namespace
}  // namespace morva
