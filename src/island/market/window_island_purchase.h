// Asks how many of something on a stall the player buys, and with which money.
#pragma once
#include "island/market/purchase.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

// Lets the player settle count and money for a purchase that the caller has begun. SetTransmitData
// must come before InitializeAsync, which reads the item at once, and from then on the purchase is
// changed in place.
class WindowIslandPurchase : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandPurchase";
  struct WindowTransmitData {
    StallPurchase Purchase;
    // Called by buy() with the settled purchase, just before the window closes.
    std::function<void(StallPurchase)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) { _data = data; }
  Task<bool> InitializeAsync() override;

  void addCount(int32 more);
  void changeMoney();
  void buy();

  MEMBERS(WindowIslandPurchase, UIHierarchyWindow, _lines, _name, _count, _otherMoney,
          _hasOtherMoney, _canBuy, addCount, changeMoney, buy)

 private:
  void show();

  Ref<ListScroll> _lines;
  UIEvent<std::string> _name, _count, _otherMoney;
  UIEvent<bool> _hasOtherMoney, _canBuy;
  WindowTransmitData _data;
};

}  // namespace morva
