// Friends hear when the other comes.
#include "sampleworld/world/friends.h"

#include <set>

#include "net/packets/friend.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/mail.h"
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

// A reference into the part, so changes made through it are kept.
auto& friendsOf(Person& who) { return who.part<Friendships>().uuids; }

void tellList(Person& who) {
  AvatarDataArrayPacket all;
  // Friends who can't be found are left out of the list sent, but stay friends.
  for (int32 uuid : friendsOf(who))
    if (auto other = who.world().findAnywhere(uuid)) all.array.push_back(memberOf(*other));
  who.send(PI_FriendList, all);
}
const auto listAsking = answers<tellList>(PI_FriendList);

/// In whatever world they are.
void tellPresence(Person& who, bool isComing) {
  // Sends what presenceOf gives for this friend when coming, and 0 when leaving.
  for (int32 uuid : friendsOf(who))
    if (auto other = who.world().findAnywhere(uuid))
      other->send(PI_OnlineStatus,
                  OnlineStatusPacketRes{who.uuid(), isComing ? presenceOf(who, *other) : int8()});
}

void greetFriends(Person& who) {
  // The newcomer hears the list, then how each friend is there; only then do the friends hear of
  // the newcomer.
  tellList(who);
  for (int32 uuid : friendsOf(who))
    if (auto other = who.world().findAnywhere(uuid))
      who.send(PI_OnlineStatus, OnlineStatusPacketRes{uuid, presenceOf(*other, who)});
  tellPresence(who, true);
}
const auto friendsGreeting = whenEntering<greetFriends>(55);

void sayFarewell(Person& who) { tellPresence(who, false); }
const auto friendsParting = whenLeaving<sayFarewell>(70);

/// Who has asked, and waits for an answer.
struct Suitors {
  // Kept with the one who was asked. A set, so asking again adds nothing, and one answer settles
  // it. Unlike Friendships it isn't handed to remembers.
  std::set<int32> uuids;
};

void askForFriendship(Person& who, Person& other) {
  // Noted before the request goes out: acceptFriend looks here, so nobody becomes a friend without
  // having asked.
  other.part<Suitors>().uuids.insert(who.uuid());
  other.send(PI_FriendRequest, PlayerUuidPacket{who.uuid()});
}

void inviteFriend(Person& who, const PlayerUuidPacket& whom) {
  using enum FriendInvitePacketRes::eResult;
  const auto other = who.world().find(whom.playeruuid);
  const bool isKnown = other && areFriends(who, *other);
  // The order matters: isBlocked reads *other, so a missing one has to be caught first. Oneself is
  // refused in the same way.
  const int refusal = !other || other.get() == &who ? ERR_FAILURE
                      : isKnown                     ? ERR_ALREADY
                      : isBlocked(*other, who)      ? ERR_BLACKLIST
                                                    : ERR_SUCCESS;
  tellResult(who, PI_FriendInvite, refusal);
  if (refusal) return;
  // Played characters are asked and answer later. The others decide at once: a loner declines, the
  // rest become friends.
  if (other->isPlayed()) return askForFriendship(who, *other);
  if (isLoner(*other)) return who.send(PI_FriendAbstention, PlayerUuidPacket{other->uuid()});
  befriend(who, *other);
}
const auto friendInviting = answers<inviteFriend>(PI_FriendInvite);

void acceptFriend(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().findAnywhere(whom.playeruuid);
  // erase gives 1 or 0. The request is used up even if the one who asked has gone, and then the
  // answer is 1.
  const bool hasAsked = who.part<Suitors>().uuids.erase(whom.playeruuid);
  tellResult(who, PI_FriendJoin, other && hasAsked ? 0 : 1);
  if (other && hasAsked) befriend(who, *other);
}
const auto friendAccepting = answers<acceptFriend>(PI_FriendJoin);

void declineFriend(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().findAnywhere(whom.playeruuid);
  // The erasing stands first, so the request also goes when the other isn't there to hear of it.
  if (who.part<Suitors>().uuids.erase(whom.playeruuid) && other)
    other->send(PI_FriendAbstention, PlayerUuidPacket{who.uuid()});
}
const auto friendDeclining = answers<declineFriend>(PI_FriendNotJoin);

void thinkOfFriend(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().findAnywhere(whom.playeruuid);
  const bool hasAsked = who.part<Suitors>().uuids.erase(whom.playeruuid);
  // postpone runs only for a real request from somebody who can be found, and its result is the
  // answer; otherwise that is 1.
  tellResult(who, PI_FriendLaterJoin,
             other && hasAsked ? postpone(who, *other, MailType::FRIEND) : 1);
}
const auto friendDelaying = answers<thinkOfFriend>(PI_FriendLaterJoin);

void strikeOff(Person& who, const PlayerUuidPacket& whom) {
  // std::erase tells how many entries went, so 0 means they weren't friends and the other list
  // isn't touched.
  const bool isKnown = std::erase(friendsOf(who), whom.playeruuid);
  tellResult(who, PI_FriendRemove, isKnown ? 0 : 1);
  const auto other = who.world().findAnywhere(whom.playeruuid);
  if (!isKnown || !other) return;
  std::erase(friendsOf(*other), who.uuid());
  // Only a played character has a client that needs the new list.
  if (other->isPlayed()) tellList(*other);
}
const auto strikingOff = answers<strikeOff>(PI_FriendRemove);

/// Somebody wants to be friends, as often as that.
void pester(Person& who, std::istream& words) {
  std::string name;
  int times = 1;
  words >> name >> times;
  // The roles are turned round: the one named asks whoever gave the order. Without a number it
  // happens once. Each round sends a request, but Suitors keeps one entry.
  if (auto other = who.world().find(name))
    while (times-- > 0) askForFriendship(*other, who);
}
const auto pestering = order<pester>("pester NAME TIMES");

}  // namespace

bool areFriends(Person& who, const Person& other) {
  // Looks at one side only; befriend writes both.
  return std::ranges::count(friendsOf(who), other.uuid());
}

void befriend(Person& who, Person& other) {
  // If two have asked each other, both may accept; without this the second time would enter each
  // of them twice.
  if (areFriends(who, other)) return;
  // Pairs of pointers, so that the loop changes the two persons themselves, once in each
  // direction.
  for (auto [one, another] : {std::pair{&who, &other}, {&other, &who}}) {
    friendsOf(*one).push_back(another->uuid());
    one->send(PI_FriendAddMember, memberOf(*another));
  }
}

}  // namespace morva::sample
