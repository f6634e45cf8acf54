// The pets that go with a player into the field.
#pragma once
#include <algorithm>

#include "net/packets/pet_fight.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// One of those on the island, which keeps all else of it (pet_care.h). Below 0 HP it recovers, and
/// is up again at 0.
struct Pet {
  int32 uuid = 0, hp = 0, mp = 0;
};

struct Kennel {
  PetInstructData orders{PetInstructData::ATTACK, 50, 30, 50};
  std::vector<Pet> pets;
  int32 out = 0;  // a uuid; 0 is none
  int32 blows = 0, kills = 0, threats = 0;

  Pet* find(int32 uuid) {
    const auto found = std::ranges::find(pets, uuid, &Pet::uuid);
    return found == pets.end() ? nullptr : &*found;
  }
};

/// Each second blow that is meant for the owner hits the pet at their side. False when none does.
bool hitsPet(Person& owner, int32 damage);

}  // namespace morva::sample
