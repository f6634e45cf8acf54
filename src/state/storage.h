// What the account keeps outside of its characters' bags: numbered boxes of items.
#pragma once
#include <string>
#include <vector>

#include "net/packets/storage.h"
#include "state/bag.h"

namespace morva {

/// A box: one of the account's, or the guild's only one.
struct StorageBox {
  std::string name;  // empty until the player gives it one
  int32 slots = 0;
  std::vector<ItemPacket> items;  // as they came

  /// A new one, or one that is another now.
  void put(const ItemPacket& item);
  void remove(int32 uuid);

  Packing packing() const { return {slots, items}; }
};

struct Storage {
  static constexpr int32 MAX_STORAGE_NUM = 255, MAX_STORAGE_STACK = 100;  // boxes, slots of each

  /// What lies in those that aren't available now, without slots, can still be taken out, unless
  /// none is.
  std::vector<StorageBox> boxes = std::vector<StorageBox>(MAX_STORAGE_NUM);
  int32 openBox = 0;   // that the server speaks of when an item comes or goes
  int32 size() const;  // slots in all
  int32 available() const;
  /// As many boxes as it takes: all are full-sized but the last one, which has the rest.
  void resize(int32 slots);
  /// Null when there is no such box.
  StorageBox* find(int32 box);

  // Of all boxes at once, page by page
  std::vector<NewStrageItemPacket> all;
  int32 pages = 0;  // that have come
  bool isWhole = false;
  /// Each box that is available, by what is in all of them.
  std::vector<Packing> packing() const;
  void forgetAll() { all.clear(), pages = 0, isWhole = false; }

  // The server has moved things between the bag and `all`, where they bear new uuids. False when
  // one of them wasn't there: nobody knows any more what is where.
  bool deposited(const NewStrageDepositPacket& wish, const std::vector<int32>& uuids, ItemBag& bag);
  bool withdrawn(const NewStrageWithdrawPacket& wish, const std::vector<int32>& uuids,
                 ItemBag& bag);

  void atLogin() { *this = {}; }
};

}  // namespace morva
