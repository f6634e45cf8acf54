// What the player carries.
#pragma once
#include <utility>
#include <vector>

#include "net/packets/item.h"

namespace morva {

struct ItemBag {
  std::vector<ItemPacket> items;  // in the server's order
  int32 size = 50;                // how many fit

  const ItemPacket* find(int32 uuid) const;  // null when it isn't there
  ItemPacket* find(int32 uuid) { return const_cast<ItemPacket*>(std::as_const(*this).find(uuid)); }
  int32 count(int32 itemID) const;

  bool isFull() const { return int32(items.size()) >= size; }

  void atLogin() { items.clear(), size = 50; }
};

}  // namespace morva
