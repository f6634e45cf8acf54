#include "state/item.h"

#include <algorithm>

namespace morva {

const ItemPacket* ItemBag::find(int32 uuid) const {
  const auto found = std::ranges::find(items, uuid, &ItemPacket::uuid);
  return uuid && found != items.end() ? &*found : nullptr;
}

int32 ItemBag::count(int32 itemID) const {
  int32 all = 0;
  for (const auto& item : items)
    if (item.id == itemID) all += item.GetNum();
  return all;
}

}  // namespace morva
