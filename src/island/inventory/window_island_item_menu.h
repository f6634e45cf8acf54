// Asks the player for something of what they own on the islands:
//
//   const auto seeds = co_await ask<WindowIslandItemMenu>(
//       {.Setting = {.categories = {IslandCategory::SEEDS}}}, object());
#pragma once
#include "island/inventory/island_inventory_display.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandItemMenu : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandItemMenu";
  struct WindowTransmitData {
    IslandInventorySetting Setting;  // without `taken`
    std::function<void(ItemBag::Items)> CallBack;
  };
  void SetTransmitData(WindowTransmitData data);

  MEMBERS(WindowIslandItemMenu, UIHierarchyWindow, _islandInventoryDisplay, _turners)

 private:
  Ref<IslandInventoryDisplay> _islandInventoryDisplay;
  std::vector<Ref<ButtonExpansion>> _turners;  // to other categories
};

}  // namespace morva
