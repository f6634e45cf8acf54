// What a character carries and wears.
#pragma once
#include "net/packets/equipment.h"
#include "net/packets/item.h"

namespace morva::sample {

struct Bag {
  std::vector<ItemPacket> items;
  EquipChangePacket worn;  // by the items' uuids
  int32 lastUuid = 0;
  int32 size = 50;

  /// Gives its uuid.
  int32 put(ItemPacket item) {
    item.uuid = ++lastUuid;
    items.push_back(item);
    return item.uuid;
  }
};

}  // namespace morva::sample
