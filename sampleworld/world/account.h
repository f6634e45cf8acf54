// What an account may do.
#pragma once
#include "sampleworld/world/game_server.h"

namespace morva::sample {

/// Null for who isn't the account's.
std::shared_ptr<Person> ownCharacter(GameServer& world, Guest& guest, int32 uuid);

}  // namespace morva::sample
