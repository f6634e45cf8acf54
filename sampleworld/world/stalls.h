// What people sell on their islands.
#pragma once
#include "net/packets/stall.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

struct Stall {
  std::vector<ItemUnitPacket> goods;
  DialogPacket words;
  std::vector<ShelfAllocationPacket> figures;
  int64 takings = 0;

  ItemUnitPacket* find(int32 vendorIndex);  // null when nothing lies there
};

/// Nils fills his anew when all is sold.
Stall& stallOf(Person& owner);

}  // namespace morva::sample
