// Tells all of what a search found, and who sells it. On the islands, players buy it from afar.
#pragma once
#include "features/item/types.h"
#include "island/market/offers.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandVendorDetail : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandVendorDetail";
  struct WindowTransmitData {
    Offer Goods;
    bool PaysFromBox = false;
    std::function<void(bool)> CallBack;  // how the player wants to pay, once it closes
  };
  /// Where the player is.
  static bool canBuy();
  void SetTransmitData(const WindowTransmitData& data) { _data = data; }
  Task<bool> InitializeAsync() override;

  Task<> buy();
  void visit();
  void close();

  MEMBERS(WindowIslandVendorDetail, UIHierarchyWindow, _item, _price, _stall, _seller, _money, _box,
          _boxPlace, _canBuy, buy, visit, close)

 private:
  /// What the player could pay with.
  Task<> showMoney();

  Ref<ItemDescription> _item;
  UIEvent<std::string> _price, _stall, _seller, _money, _box;
  Ref<SceneObject> _boxPlace;
  UIEvent<bool> _canBuy;
  WindowTransmitData _data;
};

}  // namespace morva
