#include "state/customer.h"

#include "state/avatar.h"
#include "state/client_data.h"

namespace morva {
namespace {

TEST(Customer, changesAndCodesAreTakenOnceAndWhole) {
  Customer store;
  store.raise(CHANGE_FLAG::STATUS);
  store.raise(CHANGE_FLAG::FAITH_LEVEL_INFO);
  store.received = {RECIEVED::DATA_FROM_BIG_MOB, RECIEVED::DATA_FROM_SERVER_FISH_BOX,
                    RECIEVED::DATA_FROM_BIG_MOB};
  EXPECT_EQ(store.changes.look(), 0x4000000001u);
  EXPECT_EQ(store.changes.take(), 0x4000000001u);
  EXPECT_EQ(store.changes.take(), 0u);
  EXPECT_EQ(store.takeReceived().size(), 3);
  EXPECT_TRUE(store.takeReceived().empty());
}

TEST(Customer, aLoginForgetsTheLastCharacterButNotTheChanges) {
  Customer store;
  store.raise(CHANGE_FLAG::PARTY);
  store.invitations.push_back({.invitePlayerUUID = 7});
  store.received = {RECIEVED::DATA_FROM_BIG_MOB};
  store.avatar->sealFlag = true;
  store.clientData->state = ClientDataBinary::DONE;
  store.Init();
  EXPECT_TRUE(store.invitations.empty());
  EXPECT_TRUE(store.received.empty());
  EXPECT_FALSE(store.avatar->sealFlag);
  EXPECT_EQ(store.clientData->state, ClientDataBinary::FAILED);
  EXPECT_EQ(store.changes.take(), uint64(CHANGE_FLAG::PARTY));
}

TEST(Customer, knowsTheCountOfThePremiumItemLastAskedFor) {
  Customer store;
  store.setBillingItemCount(-1, -1);
  EXPECT_EQ(store.billingItemCount(5), -1);
  store.setBillingItemCount(5, 12);
  EXPECT_EQ(store.billingItemCount(5), 12);
  EXPECT_EQ(store.billingItemCount(6), -1);
}

}  // namespace
}  // namespace morva
