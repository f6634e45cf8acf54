// What players sell to each other.
#pragma once
#include "net/packets/stall.h"

namespace morva {

using StallGoods = std::vector<ItemUnitPacket>;

struct Stalls {
  std::vector<int32> sealedItems;  // that can't be looked for

  // The player's own, when the server was asked last
  StallGoods goods;
  struct Keeping {
    int64 takings = 0;
    DialogPacket words;
    std::vector<ShelfAllocationPacket> figures;  // which shelf each of them shows
    int32 shelves = 0;                           // that the player may fill
  } keeping;
  bool isKeepingTold = false;    // since it was asked for
  bool tellsAllTakings = false;  // a server may tell them cut to 32 bits besides

  void atLogin() { *this = {.sealedItems = std::move(sealedItems)}; }  // the server's, not theirs
};

}  // namespace morva
