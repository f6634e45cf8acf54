// The islands that a character has: four places, each with an island, the inside of a house, or
// nothing.
#pragma once
#include "net/packets/island.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

constexpr int32 kLand = 50001, kHouse = 51040, kPlanter = 55056, kSeller = 55061;

struct Islands {
  struct Spot {
    int32 item = 0;
    std::vector<ArangeObjectPacket> things;  // outdoors the land itself is the first one
  };
  std::array<Spot, 4> places{Spot{kLand,
                                  {{kLand, 1, 0, 0, 0, 0, 0, 0},
                                   {51002, 10, 0, 0, 32, 0, 40, 0},
                                   {51003, 11, 0, 0, 26, 0, 36, 0},
                                   {kHouse, 12, 1, 0, 40, 0, 27, 0},
                                   {kPlanter, 13, 1, 0, 20, 0, 28, 0},
                                   {kPlanter, 14, 2, 0, 20, 0, 24, 0},
                                   {kSeller, 15, 0, 0, 36, 0, 36, 0}}}};
  int16 start = 101;  // where guests come in, times 100, and where the owner does
  std::string title, password;
  int16 rule = IslandCustomerStatusPacket::NUMBER, limit = 10;
  std::vector<IslandBillingObject> paid{
      {50002, 1}, {57639, 1}, {57640, 1}};  // that lie in no place
  int8 hasGifts = false;

  /// 1 to 4; any other is the first.
  Spot& at(int32 number) { return places[number >= 1 && number <= 4 ? size_t(number) - 1 : 0]; }
};

/// Where a character is on the islands' server.
struct Stay {
  int32 host = 0, place = 1;        // whose island; of theirs
  std::optional<Place> field = {};  // where the character will stand in the field again
  double endsAt = 0;                // of the world's time; 0 while nobody sends the guest home
  Place outside = {};               // where the character stood before it went into a house
};

/// Some who live in this world keep islands, open whether or not they are there.
void prepareHosts(GameServer& world);
IslandIndexDataArray listOf(const Islands& islands);
/// The character is in that place of its host's from now on, and meets who is there if it is open.
void standIn(Person& who, int32 number, bool isOpen);
/// The character comes to that place of somebody's.
IslandArangeDataPacket layoutOf(Person& owner, int32 number);

}  // namespace morva::sample
