// Who fights together.
#pragma once
#include "net/packets/party.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// As parties and friends know each other.
AvatarDataPacket memberOf(const Person& who, bool leads = false);

/// Leads a party of these people from now on; without any it ends.
void gather(Person& leader, const std::vector<std::string>& names);

/// Who has gone is waited for as long as a link may take, or the way to an island.
bool isAwaited(Person& who, double now);

bool isInParty(Person& who);
/// False for who is in another one, and where the other doesn't lead, or the party is full.
bool joinParty(Person& who, Person& leader);

/// All of the party who are in this world, or whoever is alone.
std::vector<Person*> partyOf(Person& who);
/// The same, in whatever world.
std::vector<std::shared_ptr<Person>> wholePartyOf(Person& who);
Person& leaderOf(Person& who);

/// What a party's own area brings more than others, in percent.
inline constexpr int32 kMoreExperience = 20, kMoreTreasures = 10;

/// Who lives here and wants to be left alone.
bool isLoner(const Person& who);

}  // namespace morva::sample
