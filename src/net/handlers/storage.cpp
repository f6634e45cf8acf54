// The account's storage.
#include "state/storage.h"

#include "net/on.h"
#include "net/packets/bag.h"
#include "state/customer.h"

namespace morva {
namespace {

Storage& storage() { return customer().part<Storage>(); }

void ReceiveStrageList(const StrageListPacketRes& list) {
  // The boxes must be there before the names are written into them.
  storage().resize(list.stragesize);
  // Bounded by both counts, which may differ: with 5 boxes available and 3 names only the first
  // three are named, and with 5 names for 3 boxes the last two are dropped.
  for (size_t i = 0; i < std::min(size_t(storage().available()), list.strageCount.size()); ++i)
    storage().boxes[i].name = list.strageCount[i].name;
}
const auto strageList = on<ReceiveStrageList>();

// A list for an index that find doesn't know is dropped, yet ITEM is raised either way.
void ReceiveStrageItemList(const StrageItemListPacketRes& list) {
  if (auto* box = storage().find(list.strageindex)) box->items = list.itemArray.array;
  customer().raise(CHANGE_FLAG::ITEM);
}
const auto strageItems = on<ReceiveStrageItemList>();

// The item goes into the box that openBox points to at this moment; if there is none, it is
// dropped.
void ReceiveStrageItemReplace(const ItemPacket& item) {
  if (auto* open = storage().find(storage().openBox)) open->put(item);
}
const auto strageReplace = on<ReceiveStrageItemReplace>(PI_StrageItemReplace);

void ReceiveStrageItemDepletion(const ItemUuidPacket& gone) {
  if (auto* open = storage().find(storage().openBox)) open->remove(gone.itemuuid);
}
const auto strageDepletion = on<ReceiveStrageItemDepletion>(PI_StrageItemDepletion);

/// A page out of turn is left out.
void ReceiveAllStorageItemList(const NewStrageItemListPacketPageNoticePacketRes& page) {
  // `pages` counts the pages taken and so is the number of the next one: after pages 0 and 1 it is
  // 2, and a second 1 or an early 3 is ignored.
  if (storage().isWhole || page.nowpage != storage().pages) return;
  if (page.nowpage == 0) storage().all.clear();  // what was moved late is among what is told
  ++storage().pages;
  std::ranges::copy(page.array.array, std::back_inserter(storage().all));
  storage().isWhole = page.isEnd();
}
const auto allItems = on<ReceiveAllStorageItemList>();

// Replaces whatever single pages have brought so far. With isWhole set, pages that still come are
// ignored.
void ReceiveAllStorageItemListCompress(const Compressed<NewStrageItemPacket>& items) {
  if (storage().isWhole) return;
  storage().all.assign(items.begin(), items.end());
  storage().isWhole = true;
}
const auto allItemsAtOnce = on<ReceiveAllStorageItemListCompress>(PI_NewStrageItemListCompress);

}  // namespace
}  // namespace morva
