// Tells what others paid for such an item, and lets the player take one of these prices.
#pragma once
#include "state/item.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandMarketSearch : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandMarketSearch";
  struct WindowTransmitData {
    ItemRef Item;
    int32 VendorIndex = 0;  // on the player's stall; 0 for what isn't there yet
    std::function<void(int64)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) { _data = data; }
  Task<bool> InitializeAsync() override;

  MEMBERS(WindowIslandMarketSearch, UIHierarchyWindow, _prices, _name, _sold)

 private:
  Task<> load();

  Ref<ListScroll> _prices;
  UIEvent<std::string> _name, _sold;
  WindowTransmitData _data;
};

}  // namespace morva
