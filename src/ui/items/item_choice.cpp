/*
 * Keeps chosen counts per uuid and part of a stack, and cuts them to what there is whenever they
 * are read, so a choice stands although the bag shrank.
 */
#include "ui/items/item_choice.h"

#include <algorithm>

#include "state/bag.h"
#include "state/customer.h"

namespace morva {

int32 ItemChoice::of(const Item& item) const {
  const auto chosen = _counts.find({item.uuid, item.StackControllId});
  return chosen == _counts.end() ? 0 : std::min(chosen->second, item.getHaveNum());
}

void ItemChoice::add(int32 uuid, int32 more) {
  for (const auto& part : customer().part<ItemBag>().itemBag()) {
    if (part->uuid != uuid) continue;
    const int32 before = of(*part), count = std::clamp(before + more, 0, part->getHaveNum());
    // What one part can't take goes on to the next: with 90 of 99 chosen and more = 15, it takes 9
    // and leaves 6.
    more -= count - before;
    set(*part, count);
  }
}

ItemBag::Items ItemChoice::GetSelectedItemList() const {
  auto items = customer().part<ItemBag>().itemBag();
  for (const auto& item : items) item->userSelectNum = of(*item);
  std::erase_if(items, [](const ItemRef& item) { return item->userSelectNum == 0; });
  return items;
}

}  // namespace morva
