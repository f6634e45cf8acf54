// What the server has told of the islands, and on whose the player is.
#pragma once
#include <memory>

#include "net/packets/island.h"

namespace morva {

struct IslandOwner {
  int32 avatar = 0, customer = 0;  // 0 before the first island; the player's own account is 0
  std::string name;                // empty until a guest has been told
};

struct IslandState {
  bool wasEntered = false;  // an island, since the character entered the world
  IslandOwner owner;        // of the island that the player is on
  double leavesUntil = 0;   // frame time: till then a yes may still take the player elsewhere

  // Where the player is, as the server said it when they came
  IslandArangeDataPacket layout;  // of the island or, in a house, of its inside
  IslandIndexDataArray islands;   // the owner's

  // The player's own
  std::shared_ptr<IslandCustomerStatusPacket> settings;
  std::vector<IslandBillingObject> paidItems;  // that aren't placed
  bool hasPaidItems = false;                   // all pages of them have come
  int32 islandPoints = 0, maxIslandPoints = 0;
  bool caresForPets = false, cultivates = false;

  void atLogin() { *this = {.owner = owner}; }
};

}  // namespace morva
