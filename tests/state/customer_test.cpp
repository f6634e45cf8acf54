/*
 * Raises flags on a Customer, fills its parts, and checks what is left after they are taken or
 * after Init(). Init() empties the parts and the received codes but keeps the pending change
 * flags. The watched part also stays where it is, so its subscription goes on.
 */
#include "state/customer.h"

#include "engine/observe/observable.h"
#include "state/account_client_data.h"
#include "state/avatar.h"

namespace morva {
namespace {

TEST(Customer, changesAndCodesAreTakenOnceAndWhole) {
  Customer store;
  store.raise(CHANGE_FLAG::STATUS);
  store.raise(CHANGE_FLAG::FAITH_LEVEL_INFO);
  for (int i = 0; i < 3; ++i) store.raise(RECIEVED::DATA_FROM_BIG_MOB);
  auto& changes = store.part<Changes<CHANGE_FLAG>>();
  // Both flags share one 64-bit word, as bits 38 and 0, so it must not be cut to 32 bits. look()
  // leaves them there, take() clears them.
  EXPECT_EQ(changes.look(), 0x4000000001u);
  EXPECT_EQ(changes.take(), 0x4000000001u);
  EXPECT_EQ(changes.take(), 0u);
  // Codes don't merge as flags do: one raised three times is three entries.
  EXPECT_EQ(store.takeReceived().size(), 3);
  EXPECT_TRUE(store.takeReceived().empty());
}

TEST(Customer, aLoginForgetsTheLastCharacterButNotTheChanges) {
  Customer store;
  store.raise(CHANGE_FLAG::PARTY);
  store.raise(RECIEVED::DATA_FROM_BIG_MOB);
  store.part<MorvaAvatar>().sealFlag = true;
  store.part<ClientDataBinary>().state = ClientDataBinary::DONE;
  store.sceneState = AREA_CHANGE::WAIT;  // the link was cut in the middle of a warp
  store.Init();
  EXPECT_TRUE(store.takeReceived().empty());
  EXPECT_FALSE(store.part<MorvaAvatar>().sealFlag);
  EXPECT_EQ(store.part<ClientDataBinary>().state, ClientDataBinary::FAILED);
  EXPECT_EQ(store.sceneState, AREA_CHANGE::SUCCESS);
  EXPECT_EQ(store.part<Changes<CHANGE_FLAG>>().take(), uint64(CHANGE_FLAG::PARTY));
}

struct Watched {
  Observable<int32> money = 0;
  void atLogin() { *this = {}; }
};

TEST(Customer, whoWatchesAPartIsToldThatALoginEmptiedIt) {
  Customer store;
  auto& part = store.part<Watched>();
  part.money = 5;
  // Starts at a value the part never has, so the 0 below can only come from the watcher's call.
  int32 shown = -1;
  Subscriptions group;
  part.money.watch(group, [&](int32 money) { shown = money; });
  store.Init();
  EXPECT_EQ(shown, 0);
  part.money = 7;
  EXPECT_EQ(shown, 7);
  EXPECT_EQ(&part, &store.part<Watched>());
}

}  // namespace
}  // namespace morva
