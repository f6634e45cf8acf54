/*
 * Makes the name text and the five columns that lists of items share: icon, name, count, lock and
 * choice. ListScroll pairs columns with the row's cells by index and throws when their numbers
 * differ, so both change together.
 */
#include "ui/items/item_row.h"

#include "foundation/game_colors.h"
#include "ui/icons.h"
#include "ui/items/favorite_items.h"

namespace morva {

std::string itemName(const Item& item, eDrawNameColorType type) {
  if (type == StallColor) return item.getStallName();
  const std::string name = item.getDrawName();
  const uint32 color = item.getDrawColor();
  // Only StorageColor gets a tag, and not when the color is white.
  return type == DrawColor || color == COLOR_WHITE ? name : AddTextColorTag(name, color);
}

std::vector<ListColumn<ItemRef>> itemRow(ItemText name, ItemText count,
                                         std::function<bool(const ItemRef&)> isChosen) {
  return {column([](const ItemRef& item) { return itemIcon(*item->kind); }),
          column(std::move(name)), column(std::move(count)), column([](const ItemRef& item) {
            return item->isLock() || GetFavoriteItemFlag(item->id);
          }),
          column([isChosen](const ItemRef& item) { return isChosen && isChosen(item); })};
}

}  // namespace morva
