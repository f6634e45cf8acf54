#include "features/trade/window_item_trade_confirm.h"

#include "features/items/window_item_detailed_information.h"

namespace morva {

void WindowItemTradeConfirm::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  const auto explain = [this](const ItemRef& item, int32) {
    if (item) CreateWindow<WindowItemDetailedInformation>({.Item = item}, object());
  };
  _own->SetTradeStatusData({.Trade = data.OwnTrade, .ItemListSelectCallBack = explain});
  _other->SetTradeStatusData({.Trade = data.OtherTrade, .ItemListSelectCallBack = explain});
}

void WindowItemTradeConfirm::answer(bool yes) {
  if (auto told = std::exchange(_callBack, nullptr)) told(yes);
  Destory();
}

}  // namespace morva
