// Who belongs to the player: what the servers say of parties, friends and blocked players, and what
// is read of it.
#include "state/party.h"

#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "features/target/actions.h"
#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "sampleworld/models/archive.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/friend_status.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/invitation.h"
#include "tests/net/received.h"

namespace morva {
namespace {

constexpr int32 kMe = 1, kAda = 2, kBruno = 3;

// The name is the uuid as text; the other fields keep their defaults.
AvatarDataPacket named(int32 uuid) { return {.playeruuid = uuid, .name = std::to_string(uuid)}; }

struct Company : testing::Test {
  // The log's lines come from texts in an archive. It is packed with the same password that the
  // settings hold, or the game couldn't read them. The login uuid is set because a party list
  // counts as the player's own by whether it names kMe.
  Company() {
    constexpr std::string_view kMessages = "204,gone\n205,stays\n305,stay\n309,ended\n";
    settings().set("ZIP_PASSWORD", "open");
    sample::writeArchive(dataFolder().root() / "bin.zip",
                         {{"bin/Idiom.csv", Bytes(kMessages.begin(), kMessages.end())}}, "open");
    customer().loginAvatarUuid = kMe;
  }
  Party& party = customer().part<Party>();
  Friends& friends = customer().part<Friends>();

  template <class Member>
  static std::vector<int32> uuids(const std::vector<Member>& members) {
    std::vector<int32> all;
    for (const auto& who : members) all.push_back(who.playeruuid);
    return all;
  }
  // Clears the log first, so the count covers just the lines that this one event adds.
  size_t linesAfter(std::function<void()> happens) {
    customer().part<ChatLog>().lines.clear();
    happens();
    return customer().part<ChatLog>().lines.size();
  }
};

TEST_F(Company, keepsThePlacesOfThoseWhoStay) {
  received(PI_PartyList, AvatarDataArrayPacket{{named(kMe), named(kAda), named(kBruno)}});
  // From 1, 2, 3 and the new list 3, 4, 1 comes 1, 3, 4: those who stay keep their old order
  // whatever the list says, Ada drops out, and the newcomer goes to the end.
  received(PI_PartyList, AvatarDataArrayPacket{{named(kBruno), named(4), named(kMe)}});
  EXPECT_EQ(uuids(party.members), (std::vector{kMe, kBruno, 4}));
  received(PI_PartyList, AvatarDataArrayPacket{{named(kAda)}});
  EXPECT_TRUE(party.members.empty()) << "that is somebody else's";
}

/// That a party ends is news unless the player has asked for it.
TEST_F(Company, saysThatAPartyEndedToWhomItHappened) {
  const auto end = [] { received(PI_PartyCleanMember, ZeroPacket{}); };
  // The mark that the player asked for it silences the message about the end.
  party.isAsked = true;
  EXPECT_EQ(linesAfter(end), 0u);
  // A result of 1 is a refusal here. It withdraws the wish, so an end that comes later is news
  // again.
  received(PI_PartyRemove, ResultPacket{1});
  EXPECT_EQ(linesAfter(end), 1u) << "the player's own wish was refused";
  party.isAsked = true;
  // A list that names the player withdraws the wish too, as it tells of a party joined since.
  received(PI_PartyList, AvatarDataArrayPacket{{named(kMe), named(kAda)}});
  EXPECT_EQ(linesAfter(end), 1u) << "the player had joined by then";
}

TEST_F(Company, countsFriendsAndGuildMembersWhoAreThere) {
  auto& online = customer().part<OnlinePeople>().worlds;
  received(PI_FriendList, AvatarDataArrayPacket{{named(kAda)}});
  customer().part<Guild>().add({.avataruuid = kBruno});
  // Ada counts as a friend and Bruno as a guild member; 9 is neither, so no entry is made for it.
  for (int32 uuid : {kAda, kBruno, 9}) received(PI_OnlineStatus, OnlineStatusPacketRes{uuid, 2});
  EXPECT_EQ(online, (std::map<int32, int8>{{kAda, 2}, {kBruno, 2}}))
      << "the third one is a stranger";
  // A negative world is kept as 1. Had the entry been erased, the lookup below would make a new
  // one with 0 and the check would fail.
  received(PI_OnlineStatus, OnlineStatusPacketRes{kBruno, -1});
  EXPECT_EQ(online[kBruno], 1) << "whatever it is, it isn't gone";
  // World 0 means gone: Ada's entry is erased and Bruno's is left.
  received(PI_OnlineStatusForFriends, OnlineStatusPacketRes{kAda, 0});
  EXPECT_EQ(online.size(), 1u);
}

TEST_F(Company, invitesOnlyWhoeverIsThereToItsRoom) {
  // The room stays the same for both checks, so the change from refused to allowed can come only
  // from Ada's being online.
  customer().part<ChatRoom>().about = {.groupuuid = 5, .membermax = 4};
  received(PI_FriendList, AvatarDataArrayPacket{{named(kAda)}});
  EXPECT_TRUE(refusalOf(eEditType::GroupInvitation, {kAda}));
  received(PI_OnlineStatus, OnlineStatusPacketRes{kAda, 1});
  EXPECT_FALSE(refusalOf(eEditType::GroupInvitation, {kAda}));
}

TEST_F(Company, forgivesAGameMasterWhoWasBlocked) {
  // The same target serves both checks: taking the name off the list is allowed, while putting it
  // on is refused.
  const TargetPlayer otto{kAda, "[GM] Otto"};
  EXPECT_FALSE(refusalOf(eEditType::BlackListDelete, otto));
  EXPECT_TRUE(refusalOf(eEditType::BlackListRegistration, otto));
}

TEST_F(Company, leavesInvitationsToTheNextCharacterNoMore) {
  received(PI_PartyRequest, PartyLeaderPacket{kAda});
  received(PI_FriendRequest, PlayerUuidPacket{kBruno});
  // Ada's request is at the front with Bruno's behind it. After Init nothing is at the front, so
  // both are gone; dropping just the first would bring up Bruno's.
  EXPECT_EQ(invitationQueue().getInviteData()->invitePlayerUUID, kAda);
  customer().Init();
  EXPECT_FALSE(invitationQueue().getInviteData());
}

}  // namespace
}  // namespace morva
