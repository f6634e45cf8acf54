// What lies in a bag or a box once all that is planned has come and gone, and whether it fits.
#pragma once
#include <vector>

#include "net/packets/item.h"

namespace morva {

class Packing {
 public:
  Packing() = default;
  Packing(int32 places, std::vector<ItemPacket> items)
      : _places(places), _items(std::move(items)) {}

  const std::vector<ItemPacket>& items() const { return _items; }
  int32 placesLeft() const;  // below 0 while more lies there than fits

  /// What comes joins one stack: the one whose last place has the most room.
  enum Joins { OneStack, AllStacks };
  /// How many of these fit into places that are taken already.
  int32 roomInStacks(const ItemPacket& item, Joins joins = OneStack) const;
  /// How many fit in all.
  int32 room(const ItemPacket& item, Joins joins = OneStack) const;

  /// So many of these come. False, and none does, when they don't fit.
  bool add(const ItemPacket& item, int32 count);
  /// It comes, whether it fits or not.
  void put(const ItemPacket& item);
  /// It goes: small stacks first, and of equipment this very piece.
  void take(const ItemPacket& item);

 private:
  int32 _places = 0;
  std::vector<ItemPacket> _items;
};

}  // namespace morva
