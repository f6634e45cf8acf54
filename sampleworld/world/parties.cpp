#include "sampleworld/world/parties.h"

#include <set>

#include "net/packets/friend.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/mail.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

using Band = std::vector<Person*>;  // its leader first

struct Membership {
  std::shared_ptr<Band> band;  // none alone
};
std::shared_ptr<Band>& bandOf(Person& who) { return who.part<Membership>().band; }

bool isFull(const Band& band) { return band.size() >= 4; }

void tellBand(const Band& band) {
  AvatarDataArrayPacket all;
  for (auto* who : band) all.array.push_back(memberOf(*who, who == band.front()));
  for (auto* who : band) who->send(PI_PartyList, all);
}

void disband(const std::shared_ptr<Band>& band) {
  for (auto* who : *band) {
    bandOf(*who) = nullptr;
    who->send(PI_PartyCleanMember, ZeroPacket{});
  }
}

/// Nobody is a party alone.
void leaveParty(Person& who) {
  const auto band = std::exchange(bandOf(who), nullptr);
  if (!band) return;
  std::erase(*band, &who);
  if (band->size() < 2) return disband(band);
  for (auto* other : *band) other->send(PI_PartyEraseMember, PlayerUuidPacket{who.uuid()});
  tellBand(*band);  // another may lead it now
}
const auto partyFarewell = whenLeaving<leaveParty>();

// ---- What players ask for

/// Who has asked, and waits for an answer.
struct Invitations {
  std::set<int32> leaders;
};

void askIntoParty(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().find(whom.playeruuid);
  const auto& band = bandOf(who);
  const int refusal = !other                          ? PartyError::PARTY_NOT_FOUND
                      : band && band->front() != &who ? PartyError::NOT_LEADER
                      : bandOf(*other)                ? PartyError::PARTY_JOIN
                      : band && isFull(*band)         ? PartyError::PARTY_FULL
                      : isBlocked(*other, who)        ? PartyError::BLACKLIST
                                                      : 0;
  tellResult(who, PI_PartyInvite, refusal);
  if (refusal) return;
  if (other->isPlayed()) {
    other->part<Invitations>().leaders.insert(who.uuid());
    return other->send(PI_PartyRequest, PartyLeaderPacket{who.uuid()});
  }
  if (isLoner(*other)) return who.send(PI_PartyAbstention, PlayerUuidPacket{other->uuid()});
  joinParty(*other, who);
}
const auto partyInviting = answers<askIntoParty>(PI_PartyInvite);

void acceptParty(Person& who, const PartyLeaderPacket& party) {
  const auto leader = who.world().find(party.partyleader);
  const bool isInvited = who.part<Invitations>().leaders.erase(party.partyleader);
  const bool isIn = leader && isInvited && joinParty(who, *leader);
  tellResult(who, PI_PartyJoin, isIn ? 0 : PartyError::PARTY_NOT_FOUND);
}
const auto partyAccepting = answers<acceptParty>(PI_PartyJoin);

void declineParty(Person& who, const PartyLeaderPacket& party) {
  const auto leader = who.world().find(party.partyleader);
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

void kick(Person& who, const PlayerUuidPacket& whom) {
  const auto band = bandOf(who);
  const auto other = who.world().find(whom.playeruuid);
  const bool mayGo =
      band && band->front() == &who && other && other.get() != &who && bandOf(*other) == band;
  tellResult(who, PI_PartyKick, mayGo ? 0 : PartyError::NOT_LEADER);
  if (!mayGo) return;
  other->send(PI_PartyCleanMember, ZeroPacket{});
  leaveParty(*other);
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
  const bool leads = band && band->front() == &who;
  if (leads) disband(band);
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
  auto& band = bandOf(leader);
  if (&who == &leader || bandOf(who) || (band && (band->front() != &leader || isFull(*band))))
    return false;
  if (!band) {
    band = std::make_shared<Band>(Band{&leader});
    leader.send(PI_PartyCreate, memberOf(leader, /*leads=*/true));
  }
  for (auto* other : *band) other->send(PI_PartyAddMember, memberOf(who));
  band->push_back(&who);
  bandOf(who) = band;
  tellBand(*band);
  return true;
}

AvatarDataPacket memberOf(const Person& who, bool leads) {
  return {.playeruuid = who.uuid(),
          .name = who.figure.name,
          .level = who.figure.level,
          .flag = int8(leads ? AvatarDataPacket::LEADER : 0)};
}

void gather(Person& leader, const std::vector<std::string>& names) {
  if (const auto band = bandOf(leader)) disband(band);
  for (const auto& name : names)
    if (auto who = leader.world().find(name); who && who.get() != &leader) {
      leaveParty(*who);
      joinParty(*who, leader);
    }
}

std::vector<Person*> partyOf(Person& who) { return bandOf(who) ? *bandOf(who) : Band{&who}; }
Person& leaderOf(Person& who) { return bandOf(who) ? *bandOf(who)->front() : who; }

bool isLoner(const Person& who) { return who.figure.name == "Bruno"; }

}  // namespace morva::sample
