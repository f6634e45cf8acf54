// All boxes as one list: what is equal shows once, with how many of it there are.
#pragma once
#include "state/item.h"
#include "state/storage.h"

namespace morva {

struct StoredItem {
  int32 box = 0;  // of several, the first one's
  ItemRef item;
  int32 count = 0;
  int32 group = 0;                // of its kind, among its page's
  std::string reading, spelling;  // by which it is found
  std::string place;              // of its reading, in a dictionary
};

/// Of each box, down to the last one that the game offers.
std::vector<StoredItem> storedItems(const Storage& storage);
int32 offeredBoxes();
/// Of those that the game offers.
int32 availableBoxes(const Storage& storage);

/// Whether they show as one. Locked equipment stands for itself.
bool isSameInStorage(const Item& one, const Item& other);
std::vector<StoredItem> merged(const std::vector<StoredItem>& all);

/// One of the filter's boxes to check. The first one of a page stands for all.
struct StorageKind {
  const char* name;
  uint8 bit;
};
constexpr uint8 kAllKinds = 255;
/// Empty for a page, by ItemBag::Menu, without a filter.
std::vector<StorageKind> kindsOf(int32 menu);

/// What a page shows: an item, or a header above equipment of another kind.
struct StorageRow {
  ItemRef item;
  int32 count = 0;
  const char* header = "";
};
std::vector<StorageRow> rowsOf(const std::vector<StoredItem>& merged, int32 menu, uint8 kinds,
                               const std::string& search);

}  // namespace morva
