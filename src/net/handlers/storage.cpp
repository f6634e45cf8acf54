// The account's storage.
#include "state/storage.h"

#include "net/on.h"
#include "net/packets/bag.h"
#include "state/customer.h"

namespace morva {
namespace {

Storage& storage() { return customer().part<Storage>(); }
/// Null when it isn't there.
Storage::Box* boxAt(size_t index) {
  auto& boxes = storage().boxes;
  return index < boxes.size() ? &boxes[index] : nullptr;
}

void ReceiveStrageList(const StrageListPacketRes& list) {
  storage().size = list.stragesize;
  storage().boxes.clear();
  for (const auto& one : list.strageCount) storage().boxes.push_back({one.name, one.nowsize, {}});
}
const auto strageList = on<ReceiveStrageList>();

void ReceiveStrageItemList(const StrageItemListPacketRes& list) {
  if (auto* one = boxAt(size_t(list.strageindex)))
    one->size = list.stragesize, one->items = list.itemArray.array;
}
const auto strageItems = on<ReceiveStrageItemList>();

void ReceiveStrageItemReplace(const ItemPacket& item) {
  auto* open = boxAt(storage().openBox);
  if (open && std::ranges::find(open->items, item.uuid, &ItemPacket::uuid) == open->items.end())
    open->items.push_back(item);
}
const auto strageReplace = on<ReceiveStrageItemReplace>(PI_StrageItemReplace);

void ReceiveStrageItemDepletion(const ItemUuidPacket& gone) {
  if (auto* open = boxAt(storage().openBox))
    std::erase_if(open->items, [&](const ItemPacket& item) { return item.uuid == gone.itemuuid; });
}
const auto strageDepletion = on<ReceiveStrageItemDepletion>(PI_StrageItemDepletion);

/// A page out of turn is left out.
void ReceiveAllStorageItemList(const NewStrageItemListPacketPageNoticePacketRes& page) {
  auto& [boxes, size, openBox, all, pages] = storage();
  if (page.nowpage == 0) all.clear(), pages = 0;
  if (page.nowpage != pages) return;
  ++pages;
  all.insert(all.end(), page.array.array.begin(), page.array.array.end());
}
const auto allItems = on<ReceiveAllStorageItemList>();

void ReceiveAllStorageItemListCompress(const Compressed<NewStrageItemPacket>& items) {
  storage().all.assign(items.begin(), items.end());
}
const auto allItemsAtOnce = on<ReceiveAllStorageItemListCompress>(PI_NewStrageItemListCompress);

}  // namespace
}  // namespace morva
