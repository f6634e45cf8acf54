// What the player owns on the own island, beside the list of menus: to place it, or to pack it.
#pragma once
#include "island/inventory/island_inventory_display.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {

class MenuIslandPossessionObjectList : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;
  bool isToPlace = false;  // it begins with what lies in the bag, not with what stands there
  /// And the list of menus with it, so that the island is to be seen.
  void close();

  MEMBERS(MenuIslandPossessionObjectList, UIHierarchyMenu, _islandInventoryDisplay, _tabs, close)

 private:
  void take(ItemRef chosen);
  void look(const Item& thing);

  Ref<IslandInventoryDisplay> _islandInventoryDisplay;
  Ref<ButtonExpansionGroup> _tabs;
};

}  // namespace morva
