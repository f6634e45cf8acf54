/*
 * Lists a box's packets as sorted bag rows: each is cut into parts, filtered by menu page, then
 * ordered.
 */
#include "features/storage/box_items.h"

#include <algorithm>

#include "state/bag.h"
#include "state/customer.h"

namespace morva {
namespace {

auto placeInBox(const ItemRef& item) {
  constexpr int32 kNoStar = 100000;
  // Negated keys put the highest first; a star of 2 sorts before 3, and none counts as 100000.
  return std::tuple(item->id, -item->slotnum, -int32(uint8(item->refine)), -item->attack,
                    -item->defence, item->star ? int32(item->star) : kNoStar);
}

}  // namespace

std::vector<ItemRef> itemsOf(const StorageBox& box, int32 menu, uint32 filter) {
  std::vector<ItemRef> items;
  for (const auto& packet : box.items)
    std::ranges::move(ItemBag::inParts(Item(packet)), std::back_inserter(items));
  items = ItemBag::ofMenu(items, menu, filter);
  // Parts that tie keep their order.
  std::ranges::stable_sort(items, {}, placeInBox);
  return items;
}

}  // namespace morva
