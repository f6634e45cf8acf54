// Who fights together.
#pragma once
#include "net/packets/party.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// As parties and friends know each other.
AvatarDataPacket memberOf(const Person& who, bool leads = false);

/// Leads a party of these people from now on; without any it ends.
void gather(Person& leader, const std::vector<std::string>& names);

/// Of the party, or whoever is alone.
Person& leaderOf(Person& who);

/// Who lives here and wants to be left alone.
bool isLoner(const Person& who);

}  // namespace morva::sample
