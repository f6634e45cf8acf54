// Shows what two players give each other, before they agree to it.
#pragma once
#include "features/trade/trade_status_display.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemTradeConfirm : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemTradeConfirm";
  struct WindowTransmitData {
    TradeTerms OwnTrade, OtherTrade;
    std::function<void(bool)> CallBack;  // whether the player agrees
  };
  void SetTransmitData(const WindowTransmitData& data);
  /// Answers once at most.
  void answer(bool yes);

  MEMBERS(WindowItemTradeConfirm, UIHierarchyWindow, _own, _other, answer)

 private:
  Ref<TradeStatusDisplay> _own, _other;
  std::function<void(bool)> _callBack;
};

}  // namespace morva
