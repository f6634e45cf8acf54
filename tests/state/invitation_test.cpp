/*
 * Fills an InvitationQueue and reads it from the front, where getInviteData() shows the same
 * invitation until denyInvite() drops it. Others leave by their kind, by their player, or together
 * through takeNew().
 */
#include "state/invitation.h"

#include <gmock/gmock.h>

namespace morva {
namespace {

using enum InviteData::eInvite;

struct InvitationsTest : testing::Test {
  InvitationsTest() {
    for (auto [type, player] : {
             std::pair{INVITE_PARTY, 1},
             {INVITE_FRIEND, 2},
             {INVITE_PARTY, 3},
         })
      queue.addInviteData({.type = type, .invitePlayerUUID = player});
  }
  // Empties the queue as it reads; without denyInvite() the loop would see the first one forever.
  std::vector<int32> players() {
    std::vector<int32> all;
    for (; auto* one = queue.getInviteData(); queue.denyInvite())
      all.push_back(one->invitePlayerUUID);
    return all;
  }
  InvitationQueue queue;
};

TEST_F(InvitationsTest, waitInTheirOrder) {
  EXPECT_EQ(players(), (std::vector{1, 2, 3}));
  // With nothing left to deny, this must change nothing.
  queue.denyInvite();
  EXPECT_FALSE(queue.getInviteData());
}

TEST_F(InvitationsTest, goWithTheirKindOrTheirPlayer) {
  queue.addInviteData({.type = INVITE_GUILD, .invitePlayerUUID = 2});
  queue.clearInviteDataByType(INVITE_PARTY);
  EXPECT_EQ(queue.getInviteData()->invitePlayerUUID, 2);
  // The friend's and the guild's invitation both come from player 2, so both go.
  EXPECT_EQ(queue.clearInviteDataByUUID(2).size(), 2u);
  EXPECT_FALSE(queue.getInviteData());
}

/// In which all others are answered for the player.
TEST_F(InvitationsTest, toARoomOutlastAFight) {
  queue.addInviteData({.type = INVITE_GROUPCHAT, .invitePlayerUUID = 4});
  queue.addInviteData({.type = INVITE_BAN});
  // Of five, the two for a party and the friend's are taken. The room's and the ban stay, the
  // latter with player 0 as none was given.
  EXPECT_EQ(queue.takeNew().size(), 3u);
  EXPECT_EQ(players(), (std::vector{4, 0}));
}

}  // namespace
}  // namespace morva
