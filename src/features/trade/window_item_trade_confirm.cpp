/*
 * Shows both sides of a trade and reports the answer once, because the callback is emptied before
 * it is called.
 */
#include "features/trade/window_item_trade_confirm.h"

namespace morva {

void WindowItemTradeConfirm::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  _own->show(data.OwnTrade);
  _other->show(data.OtherTrade);
}

void WindowItemTradeConfirm::answer(bool yes) {
  if (auto told = std::exchange(_callBack, nullptr)) told(yes);
  Destory();
}

}  // namespace morva
