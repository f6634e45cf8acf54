/*
 * Describes an item's row as five columns, from the icon to the mark of choice, with name and
 * count worded by the caller. Without isChosen no row is marked.
 */
#include "features/items/item_row.h"

#include "hud/icons.h"

namespace morva {

std::vector<ListColumn<ItemRef>> itemRow(ItemText name, ItemText count,
                                         std::function<bool(const ItemRef&)> isChosen) {
  return {column([](const ItemRef& item) { return itemIcon(*item->kind); }),
          column(std::move(name)), column(std::move(count)),
          column([](const ItemRef& item) { return item->isLock(); }),
          column([isChosen](const ItemRef& item) { return isChosen && isChosen(item); })};
}

}  // namespace morva
