// The player's bag, beside the list of menus.
#pragma once
#include "features/item/item_inventory_display.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {

class MenuPossessionItemList : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;
  MEMBERS(MenuPossessionItemList, UIHierarchyMenu, _itemInventoryDisplay)

 private:
  Ref<ItemInventoryDisplay> _itemInventoryDisplay;
};

}  // namespace morva
