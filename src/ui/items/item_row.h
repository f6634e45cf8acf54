// How lists show their items: the columns of assets/ui/parts/ItemRow.xml.
#pragma once
#include "state/item.h"
#include "ui/list/list_column.h"

namespace morva {

enum eDrawNameColorType { DrawColor, StallColor, StorageColor };
std::string itemName(const Item& item, eDrawNameColorType type);

using ItemText = std::function<std::string(const ItemRef&)>;

/// `count` stands at the right; `isChosen` may be null.
std::vector<ListColumn<ItemRef>> itemRow(ItemText name, ItemText count,
                                         std::function<bool(const ItemRef&)> isChosen = nullptr);

}  // namespace morva
