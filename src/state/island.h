// What the server has told of the islands, and on whose the player is.
#pragma once
#include <memory>

#include "net/packets/island.h"

namespace morva {

struct IslandState {
  bool wasEntered = false;  // an island, since the character entered the world
  int32 owner = 0;          // of the island that the player is on; 0 before the first one
  int32 loginError = 0;     // the last login's result

  // Where the player is, as the server said it when they came
  IslandArangeDataPacket layout;  // of the island or, in a house, of its inside
  WildPetStatus wildPet;
  IslandIndexDataArray islands;  // the owner's

  // The player's own
  std::shared_ptr<IslandCustomerStatusPacket> settings;
  std::vector<IslandBillingObject> paidItems;  // that aren't placed
  bool hasPaidItems = false;                   // all pages of them have come
  int32 islandPoints = 0, maxIslandPoints = 0;
  bool caresForPets = false, cultivates = false;

  void atLogin() { *this = {}; }
};

}  // namespace morva
