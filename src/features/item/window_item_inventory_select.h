// Lets the player take something out of the bag for whoever opened it: a letter, a trade, a stall.
#pragma once
#include "features/item/item_inventory_display.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemInventorySelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemInventorySelect";
  struct WindowTransmitData {
    std::function<void(ItemRef, int32 count)> SelectItemCallBack;  // the window closes before it
    ItemInventorySettingGroup InventorySetting;
  };
  void SetTransmitData(WindowTransmitData data);

  MEMBERS(WindowItemInventorySelect, UIHierarchyWindow, _itemInventoryDisplay)

 private:
  Ref<ItemInventoryDisplay> _itemInventoryDisplay;
};

}  // namespace morva
