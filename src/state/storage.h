// What the account keeps outside of its characters' bags: numbered boxes of items.
#pragma once
#include <string>
#include <vector>

#include "net/packets/storage.h"

namespace morva {

struct Storage {
  struct Box {
    std::string name;
    int32 size = 0;  // slots
    std::vector<ItemPacket> items;
  };
  std::vector<Box> boxes;
  int32 size = 0;      // slots in all
  size_t openBox = 0;  // that the server speaks of when an item comes or goes

  /// Of all boxes at once, page by page.
  std::vector<NewStrageItemPacket> all;
  int32 pages = 0;  // that have come

  void atLogin() { *this = {}; }
};

}  // namespace morva
