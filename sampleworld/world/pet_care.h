// The pets on a character's island: free or in a house, stored, and the wild one that visits.
#pragma once
#include "net/packets/island.h"
#include "net/packets/pet.h"
#include "sampleworld/world/person.h"
#include "state/pet.h"

namespace morva::sample {

struct IslandPets {
  std::vector<IslandPetStatusPacket> pets, stored;
  WildPetStatus wild{3, 0, 7};  // nobody has said how hungry it is
  int32 lastUuid = 800, syntheses = 0, points = 1000;
  std::vector<int32> training;  // whose results are due

  // Null when it isn't there
  IslandPetStatusPacket* find(int32 uuid);
  /// Out of the storage.
  IslandPetStatusPacket* fetch(int32 uuid, int32 home);
};

/// The hour of their last meal, and the player's day of their last training. The wild one is 0.
struct PetHours {
  struct Last {
    int32 pet = 0;
    int64 meal = 0, training = 0;
  };
  std::vector<Last> all;
};

/// By food, training or a fight.
void learn(PetBaseIslandStatusPacket& pet, PetStatus what, int32 experience);
/// What follows the login to the owner's island, for the owner and for guests.
void tellIslandPets(Person& owner, Person& who);
// Their houses
/// Those whose house is packed wait for another one.
void findHomes(Person& who);
void leaveHouse(Person& who, int32 pet);

}  // namespace morva::sample
