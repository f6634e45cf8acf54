// Shows one side of a trade: whose it is, the money, and five places for items. Part of the windows
// that say what changes hands: see TradeSide.xml.
#pragma once
#include "features/trade/terms.h"
#include "ui/list/list_scroll.h"

namespace morva {

/// A tap on an item tells what it is.
class TradeStatusDisplay : public Component {
 public:
  void show(const TradeTerms& trade);

  MEMBERS(TradeStatusDisplay, Component, _name, _rezuv, _list)

 private:
  UIEvent<std::string> _name, _rezuv;
  Ref<ListScroll> _list;
};

}  // namespace morva
