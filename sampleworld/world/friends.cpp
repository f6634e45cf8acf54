// Friends hear when the other comes.
#include "sampleworld/world/friends.h"

#include "net/packets/friend.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/residents.h"

namespace morva::sample {
namespace {

struct Friendships {
  std::vector<int32> uuids{2001, 2003, 2011};  // Ada, Cleo and Ines, whom everybody knows
};
const auto rememberedFriends = remembers<Friendships>("friends");

auto& friendsOf(Person& who) { return who.part<Friendships>().uuids; }

void tellList(Person& who) {
  AvatarDataArrayPacket all;
  for (int32 uuid : friendsOf(who))
    if (auto other = who.world().findAnywhere(uuid)) all.array.push_back(memberOf(*other));
  who.send(PI_FriendList, all);
}

void tellPresence(Person& who, bool isComing) {
  for (int32 uuid : friendsOf(who))
    if (auto other = who.world().find(uuid))
      other->send(PI_OnlineStatus, OnlineStatusPacketRes{who.uuid(), int8(isComing)});
}

void greetFriends(Person& who) {
  tellList(who);
  for (int32 uuid : friendsOf(who))
    if (auto other = who.world().findAnywhere(uuid))
      who.send(PI_OnlineStatus, OnlineStatusPacketRes{uuid, presenceOf(*other, who)});
  tellPresence(who, true);
}
const auto friendsGreeting = whenEntering<greetFriends>(55);

void sayFarewell(Person& who) { tellPresence(who, false); }
const auto friendsParting = whenLeaving<sayFarewell>();

void askForFriendship(Person& who, const PlayerUuidPacket& whom) {
  using enum FriendInvitePacketRes::eResult;
  const auto other = who.world().find(whom.playeruuid);
  const bool isKnown = std::ranges::count(friendsOf(who), whom.playeruuid);
  tellResult(who, PI_FriendInvite, !other ? ERR_FAILURE : isKnown ? ERR_ALREADY : ERR_SUCCESS);
  if (!other || isKnown) return;
  if (other->isPlayed()) return other->send(PI_FriendRequest, PlayerUuidPacket{who.uuid()});
  if (isLoner(*other)) return who.send(PI_FriendAbstention, PlayerUuidPacket{other->uuid()});
  befriend(who, *other);
}
const auto friendInviting = answers<askForFriendship>(PI_FriendInvite);

void acceptFriend(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().find(whom.playeruuid);
  tellResult(who, PI_FriendJoin, other ? 0 : 1);
  if (other) befriend(who, *other);
}
const auto friendAccepting = answers<acceptFriend>(PI_FriendJoin);

template <auto question>
void declineFriend(Person& who, const PlayerUuidPacket& whom) {
  if (auto other = who.world().find(whom.playeruuid))
    other->send(PI_FriendAbstention, PlayerUuidPacket{who.uuid()});
  if (question == PI_FriendLaterJoin) tellResult(who, question);
}
const auto friendDeclining = answers<declineFriend<PI_FriendNotJoin>>(PI_FriendNotJoin);
const auto friendDelaying = answers<declineFriend<PI_FriendLaterJoin>>(PI_FriendLaterJoin);

void strikeOff(Person& who, const PlayerUuidPacket& whom) {
  const bool isKnown = std::erase(friendsOf(who), whom.playeruuid);
  tellResult(who, PI_FriendRemove, isKnown ? 0 : 1);
  const auto other = who.world().findAnywhere(whom.playeruuid);
  if (!isKnown || !other) return;
  std::erase(friendsOf(*other), who.uuid());
  if (other->isPlayed()) tellList(*other);
}
const auto strikingOff = answers<strikeOff>(PI_FriendRemove);

/// Somebody wants to be friends, as often as that.
void pester(Person& who, std::istream& words) {
  std::string name;
  int times = 1;
  words >> name >> times;
  if (auto other = who.world().find(name))
    while (times-- > 0) who.send(PI_FriendRequest, PlayerUuidPacket{other->uuid()});
}
const auto pestering = order<pester>("pester NAME TIMES");

}  // namespace

void befriend(Person& who, Person& other) {
  if (std::ranges::count(friendsOf(who), other.uuid())) return;
  for (auto [one, another] : {std::pair{&who, &other}, {&other, &who}}) {
    if (one->isPlayed()) friendsOf(*one).push_back(another->uuid());
    one->send(PI_FriendAddMember, memberOf(*another));
  }
}

}  // namespace morva::sample
