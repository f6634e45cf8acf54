// What shall lie at a place of the player's stall, how many of it, and for how much.
#pragma once
#include "island/stall/stall_draft.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandStallGoods : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandStallGoods";
  struct WindowTransmitData {
    StallDraft Draft;
    int32 Index = 0;  // of the place
    std::function<void(ItemUnitPacket)> CallBack;
  };
  void SetTransmitData(WindowTransmitData data) { _data = std::move(data); }
  Task<bool> InitializeAsync() override;

  void chooseItem();
  Task<> enterPrice();
  Task<> compare();
  Task<> decide();

  MEMBERS(WindowIslandStallGoods, UIHierarchyWindow, _name, _count, _price, _hasItem, _isWhole,
          chooseItem, enterPrice, compare, decide)

 private:
  void show();
  void begin();

  UIEvent<std::string> _name, _count, _price;
  UIEvent<bool> _hasItem, _isWhole;

  WindowTransmitData _data;
  std::optional<ItemPacket> _item;
  int64 _each = 0;  // what one costs
};

}  // namespace morva
