/*
 * Keeps parties of up to four people. A party is one Band, shared by its members through their
 * Membership, and its first uuid is the leader, so rank and order hang on that vector. Invitations
 * wait with whoever was asked until they accept, decline or postpone; joinParty alone adds a
 * member, while removeFrom and disband take people out and tell the rest. Every five seconds those
 * who have been away too long are dropped. Code outside asks through partyOf, wholePartyOf and
 * leaderOf, which also answer for somebody alone.
 */
#include "sampleworld/world/parties.h"

#include <set>

#include "net/packets/friend.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/mail.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/party_area.h"

namespace morva::sample {
namespace {

using Band = std::vector<int32>;  // uuids, its leader first; empty once it has ended

/// Who goes elsewhere for a while, or loses the link, stays in it.
struct Membership {
  std::shared_ptr<Band> band;  // none alone
  double goneAt = 0;           // when the player went last, by the world's time
};

// Gives the slot itself, so joinParty can put a band in it. Taking somebody out changes the vector
// only; their own pointer is dropped here, at the next look, once the vector no longer names them.
std::shared_ptr<Band>& bandOf(Person& who) {
  auto& band = who.part<Membership>().band;
  if (band && !std::ranges::count(*band, who.uuid())) band = nullptr;
  return band;
}

bool isFull(const Band& band) { return band.size() >= 4; }

/// In whatever world they are.
std::vector<std::shared_ptr<Person>> membersOf(const Band& band, GameServer& world) {
  std::vector<std::shared_ptr<Person>> members;
  for (int32 uuid : band)
    if (auto who = world.findAnywhere(uuid)) members.push_back(std::move(who));
  return members;
}

AvatarDataArrayPacket listOf(const Band& band, GameServer& world) {
  AvatarDataArrayPacket all;
  for (const auto& who : membersOf(band, world))
    all.array.push_back(memberOf(*who, who->uuid() == band.front()));
  return all;
}

void tellBand(const Band& band, GameServer& world) {
  const auto all = listOf(band, world);
  for (const auto& who : membersOf(band, world)) who->send(PI_PartyList, all);
}

// The vector is emptied before anybody is told, which ends the party for all who share it; the
// messages go to the old list.
void disband(Band& band, GameServer& world) {
  for (const auto& who : membersOf(std::exchange(band, {}), world))
    who->send(PI_PartyCleanMember, ZeroPacket{});
}

/// Nobody is a party alone.
void removeFrom(Band& band, int32 uuid, GameServer& world) {
  // When one of two leaves, the size is 1 and the party ends for the other too. Who is taken out
  // gets no message from here.
  std::erase(band, uuid);
  if (band.size() < 2) return disband(band, world);
  for (const auto& other : membersOf(band, world))
    other->send(PI_PartyEraseMember, PlayerUuidPacket{uuid});
  tellBand(band, world);  // another may lead it now
}

void leaveParty(Person& who) {
  if (const auto band = bandOf(who)) removeFrom(*band, who.uuid(), who.world());
}

void greetParty(Person& who) {
  if (const auto band = bandOf(who)) who.send(PI_PartyList, listOf(*band, who.world()));
}
const auto partyGreeting = whenEntering<greetParty>(56);

void noteAbsence(Person& who) { who.part<Membership>().goneAt = who.world().time(); }
const auto partyFarewell = whenLeaving<noteAbsence>(60);

void partFromAbsent(GameServer& world) {
  const auto isMissed = [&](int32 uuid) {
    const auto who = world.findAnywhere(uuid);
    return who && (who->isPlayed() || who->isResident || isAwaited(*who, world.time()));
  };
  // The loop walks a copy of the uuids, because removeFrom erases from the vector meanwhile; the
  // shared pointer keeps the band alive even when that ends the party.
  for (const auto& who : world.people())
    if (const auto band = bandOf(*who))
      for (int32 uuid : Band(*band))
        if (!isMissed(uuid)) removeFrom(*band, uuid, world);
}
const auto partingFromAbsent = every<partFromAbsent>(5);

// ---- What players ask for

/// Who has asked, and waits for an answer.
struct Invitations {
  // Each answer erases the leader's uuid, so an invitation can be answered once.
  std::set<int32> leaders;
};

void askIntoParty(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().find(whom.playeruuid);
  const auto& band = bandOf(who);
  // The first case that fits is the answer. Somebody without a party may ask too: the band is made
  // when the other joins.
  const int refusal = !other                                ? PartyError::PARTY_NOT_FOUND
                      : band && band->front() != who.uuid() ? PartyError::NOT_LEADER
                      : bandOf(*other)                      ? PartyError::PARTY_JOIN
                      : band && isFull(*band)               ? PartyError::PARTY_FULL
                      : isBlocked(*other, who)              ? PartyError::BLACKLIST
                                                            : 0;
  tellResult(who, PI_PartyInvite, refusal);
  if (refusal) return;
  if (other->isPlayed()) {
    other->part<Invitations>().leaders.insert(who.uuid());
    return other->send(PI_PartyRequest, PartyLeaderPacket{who.uuid()});
  }
  // Who isn't played answers at once: a loner declines, others join.
  if (isLoner(*other)) return who.send(PI_PartyAbstention, PlayerUuidPacket{other->uuid()});
  joinParty(*other, who);
}
const auto partyInviting = answers<askIntoParty>(PI_PartyInvite);

void acceptParty(Person& who, const PartyLeaderPacket& party) {
  const auto leader = who.world().find(party.partyleader);
  // erase gives 1 or 0, so this tells whether there was an invitation and uses it up in one go.
  // joinParty checks again, since the party may have filled up since the asking.
  const bool isInvited = who.part<Invitations>().leaders.erase(party.partyleader);
  const bool isIn = leader && isInvited && joinParty(who, *leader);
  tellResult(who, PI_PartyJoin, isIn ? 0 : PartyError::PARTY_NOT_FOUND);
}
const auto partyAccepting = answers<acceptParty>(PI_PartyJoin);

void declineParty(Person& who, const PartyLeaderPacket& party) {
  const auto leader = who.world().find(party.partyleader);
  // The erasing comes first in the condition, so the invitation is gone even when the leader can't
  // be found.
  if (who.part<Invitations>().leaders.erase(party.partyleader) && leader)
    leader->send(PI_PartyAbstention, PlayerUuidPacket{who.uuid()});
}
const auto partyDeclining = answers<declineParty>(PI_PartyNotJoin);

void thinkOfParty(Person& who, const PartyLeaderPacket& party) {
  const auto leader = who.world().find(party.partyleader);
  const bool isInvited = who.part<Invitations>().leaders.erase(party.partyleader);
  tellResult(
      who, PI_PartyLaterJoin,
      leader && isInvited ? postpone(who, *leader, MailType::PARTY) : PartyError::PARTY_NOT_FOUND);
}
const auto partyDelaying = answers<thinkOfParty>(PI_PartyLaterJoin);

void callIntoParty(Person& who, std::istream& words) {
  std::string name;
  words >> name;
  const auto leader = who.world().find(name);
  if (!leader) return;
  // Stands in for the leader's asking and skips its checks; the ones in joinParty still hold when
  // the player accepts.
  who.part<Invitations>().leaders.insert(leader->uuid());
  who.send(PI_PartyRequest, PartyLeaderPacket{leader->uuid()});
}
const auto partyCalling = order<callIntoParty>("partycall LEADER");

void kick(Person& who, const PlayerUuidPacket& whom) {
  const auto band = bandOf(who);
  const bool mayGo = band && band->front() == who.uuid() && whom.playeruuid != who.uuid() &&
                     std::ranges::count(*band, whom.playeruuid);
  tellResult(who, PI_PartyKick, mayGo ? 0 : PartyError::NOT_LEADER);
  if (!mayGo) return;
  if (const auto other = who.world().findAnywhere(whom.playeruuid)) {
    other->send(PI_PartyList, AvatarDataArrayPacket{});  // its end is for those who were in it
    tellNote(*other, spoken("パーティから外されました。~You were removed from the party."));
  }
  removeFrom(*band, whom.playeruuid, who.world());
}
const auto kicking = answers<kick>(PI_PartyKick);

void walkOut(Person& who) {
  const bool isIn = bool(bandOf(who));
  tellResult(who, PI_PartyRemove, isIn ? 0 : PartyError::NOT_PARTY_JOIN);
  leaveParty(who);
}
const auto walkingOut = answers<walkOut>(PI_PartyRemove);

void dissolve(Person& who) {
  const auto band = bandOf(who);
  // Found out before disband empties the vector, as the answer below needs it.
  const bool leads = band && band->front() == who.uuid();
  if (leads) endPartyArea(who), disband(*band, who.world());
  tellResult(who, PI_PartyDissolution, leads ? 0 : PartyError::NOT_LEADER);
}
const auto dissolving = answers<dissolve>(PI_PartyDissolution);

void typeParty(Person& who, std::istream& words) {
  gather(who, {std::istream_iterator<std::string>(words), {}});
}
const auto typing = order<typeParty>("party NAMES");

}  // namespace

bool isInParty(Person& who) { return bool(bandOf(who)); }

bool joinParty(Person& who, Person& leader) {
  // A reference to the leader's slot: the band made below is thereby the leader's own as well.
  auto& band = bandOf(leader);
  if (band && band == bandOf(who)) return tellBand(*band, leader.world()), true;
  if (&who == &leader || bandOf(who) || (band && (band->front() != leader.uuid() || isFull(*band))))
    return false;
  if (!band) {
    band = std::make_shared<Band>(Band{leader.uuid()});
    leader.send(PI_PartyCreate, memberOf(leader, /*leads=*/true));
  }
  // Sent before the newcomer is in the vector, so it goes to the others alone; the list afterwards
  // goes to them all.
  for (const auto& other : membersOf(*band, leader.world()))
    other->send(PI_PartyAddMember, memberOf(who));
  // The vector must name them by now, or bandOf would drop the band at its next call.
  band->push_back(who.uuid());
  bandOf(who) = band;
  tellBand(*band, leader.world());
  tellNote(who, spoken("パーティに入りました。~You joined the party."));
  return true;
}

AvatarDataPacket memberOf(const Person& who, bool leads) {
  return {.playeruuid = who.uuid(),
          .name = who.figure.name,
          .level = who.figure.level,
          .flag = int8(leads ? AvatarDataPacket::LEADER : 0)};
}

void gather(Person& leader, const std::vector<std::string>& names) {
  if (const auto band = bandOf(leader)) disband(*band, leader.world());
  // The leader and three others fill a band, and joinParty turns a fourth away.
  for (const auto& name : names)
    if (auto who = leader.world().find(name); who && who.get() != &leader) {
      leaveParty(*who);
      joinParty(*who, leader);
    }
}

bool isAwaited(Person& who, double now) {
  constexpr double kPatience = 120;
  // Gone at 1000, they are waited for at 1119 and no longer at 1120.
  return now - who.part<Membership>().goneAt < kPatience;
}

std::vector<std::shared_ptr<Person>> wholePartyOf(Person& who) {
  const auto band = bandOf(who);
  return membersOf(band ? *band : Band{who.uuid()}, who.world());
}

// The plain pointers hold only as long as something else keeps these people alive.
std::vector<Person*> partyOf(Person& who) {
  std::vector<Person*> here;
  for (const auto& member : wholePartyOf(who))
    if (who.world().find(member->uuid())) here.push_back(member.get());
  return here;
}

Person& leaderOf(Person& who) {
  const auto band = bandOf(who);
  // For a leader who can't be found, whoever asks stands in.
  const auto leader = band ? who.world().findAnywhere(band->front()) : nullptr;
  return leader ? *leader : who;
}

bool isLoner(const Person& who) { return who.figure.name == "Bruno"; }

}  // namespace morva::sample
