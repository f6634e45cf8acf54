// What the player carries, as the server tells it.
#pragma once
#include <utility>
#include <vector>

#include "state/packing.h"

namespace morva {

struct ItemBag {
  /// What the server gave although it didn't fit. It waits until the player has made room, or
  /// gives it up; meanwhile only this can be thrown away.
  struct Held {
    int32 uuid = 0;
    int32 count = 0;         // of the last of its stack
    bool isGivenUp = false;  // the server is asked to throw it away
  };

  std::vector<ItemPacket> items;  // as they came, unless a menu has them sorted
  std::vector<Held> held;
  int32 size = 50;  // how many places there are

  const ItemPacket* find(int32 uuid) const;  // null when it isn't there
  ItemPacket* find(int32 uuid) { return const_cast<ItemPacket*>(std::as_const(*this).find(uuid)); }
  int32 getItemAllSlotNum(int32 itemID) const;
  int32 getArucristaAllSlotNum(int32 itemID, int32 color) const;
  Packing packing() const { return {size, items}; }
  int32 getBagSpace() const { return packing().placesLeft(); }
  bool isFull() const { return getBagSpace() <= 0; }
  /// Whether so many of these fit. Several kinds are added to one packing() instead.
  bool isAddItem(int32 itemID, int32 count) const;
  bool isHeld(int32 uuid) const;
  bool mayDispose(int32 uuid) const { return held.empty() || (isHeld(uuid) && find(uuid)); }

  /// A new one, or one that is another now.
  void add(const ItemPacket& item);
  /// One that doesn't fit.
  void hold(const ItemPacket& item);
  /// False when it wasn't there.
  bool remove(int32 uuid);
  /// The whole bag. Who is there already keeps its place.
  void set(const std::vector<ItemPacket>& all);
  void release(int32 uuid);
  void SetInOrder();

  void atLogin() { items.clear(), held.clear(), size = 50; }
};

}  // namespace morva
