#include "state/bag.h"

#include <algorithm>

#include "state/item.h"

namespace morva {

const ItemPacket* ItemBag::find(int32 uuid) const {
  const auto found = std::ranges::find(items, uuid, &ItemPacket::uuid);
  return uuid && found != items.end() ? &*found : nullptr;
}

int32 ItemBag::getItemAllSlotNum(int32 itemID) const {
  int32 all = 0;
  for (const auto& item : items)
    if (item.id == itemID) all += item.GetNum();
  return all;
}

/// An alcrysta's attack is its colour.
int32 ItemBag::getArucristaAllSlotNum(int32 itemID, int32 color) const {
  int32 all = 0;
  for (const auto& item : items)
    if (item.id == itemID && item.attack == color) all += item.GetNum();
  return all;
}

bool ItemBag::isAddItem(int32 itemID, int32 count) const {
  const auto kind = GetItemData(itemID);
  return kind->isKnown && packing().room(Item(kind)) >= count;
}

bool ItemBag::isHeld(int32 uuid) const {
  return std::ranges::find(held, uuid, &Held::uuid) != held.end();
}

void ItemBag::add(const ItemPacket& item) {
  auto* known = find(item.uuid);
  if (!known) return void(items.push_back(item));
  const int32 lost = known->GetNum() - item.GetNum();
  *known = item;
  if (lost <= 0) return;
  const auto waiting = std::ranges::find(held, item.uuid, &Held::uuid);
  if (waiting != held.end() && (waiting->count -= lost) <= 0) held.erase(waiting);
}

/// Of a stack that waits already, all that is new does, too.
void ItemBag::hold(const ItemPacket& item) {
  constexpr int32 kPlace = ItemPacket::PLACE;
  const auto* known = find(item.uuid);
  if (known && !item.IsStackable()) return;
  const bool waits = known && isHeld(item.uuid);
  int32 more = waits ? item.GetNum() - known->GetNum() : (item.GetNum() - 1) % kPlace + 1;
  add(item);
  for (auto& one : held) {
    if (one.uuid != item.uuid || one.isGivenUp) continue;
    const int32 joins = std::clamp(more, 0, kPlace - one.count);
    one.count += joins, more -= joins;
  }
  for (; more > 0; more -= kPlace) held.push_back({item.uuid, std::min(more, kPlace)});
}

bool ItemBag::remove(int32 uuid) {
  release(uuid);
  return std::erase_if(items, [=](const ItemPacket& item) { return item.uuid == uuid; });
}

void ItemBag::set(const std::vector<ItemPacket>& all) {
  const auto isGone = [&](int32 uuid) {
    return std::ranges::find(all, uuid, &ItemPacket::uuid) == all.end();
  };
  std::erase_if(items, [&](const ItemPacket& item) { return isGone(item.uuid); });
  std::erase_if(held, [&](const Held& item) { return isGone(item.uuid); });
  for (const auto& item : all) add(item);
}

void ItemBag::release(int32 uuid) {
  std::erase_if(held, [=](const Held& item) { return item.uuid == uuid; });
}

void ItemBag::SetInOrder() { std::ranges::stable_sort(items, {}, &ItemPacket::id); }

}  // namespace morva
