// Shows one side of a trade: whose it is, the money, and five places for items. Part of the windows
// that say what changes hands: see TradeSide.xml.
#pragma once
#include "features/trade/types.h"
#include "ui/list/list_scroll.h"

namespace morva {

class TradeStatusDisplay : public Component {
 public:
  enum eTargetUserType { User, TradeRelease, TradeDesired };  // what the name's line says
  enum eListEmptyTagType { Confirm, Select };                 // an empty place can be filled

  /// The money's line counts as one more row.
  static constexpr int32 TRADE_LIST_INDEX_REZUV = int32(TradeTerms::kMostItems);

  struct TradeStatusData {
    eTargetUserType TargetUserType = User;
    eListEmptyTagType ListEmptyTagType = Confirm;
    TradeTerms Trade;
    std::function<void(ItemRef, int32 row)> ItemListSelectCallBack;  // null for an empty place
    bool CheckPossessionItemFlag = false;  // what the player can't give is red
    /// But for these: the server has found them.
    std::vector<ItemRef> CompulsionPossessionTradeItemList;
    bool UseTradeRequestMode = false;  // in which nothing counts but the bag
  };
  void SetTradeStatusData(TradeStatusData data);
  void OnSelectRezuv() { select(TRADE_LIST_INDEX_REZUV); }

  MEMBERS(TradeStatusDisplay, Component, _name, _rezuv, _list, OnSelectRezuv)

 private:
  struct Row {
    std::string text, count;
  };
  Row rowOf(const ItemRef& item) const;
  bool isMissing(const ItemRef& item) const;
  std::string name() const;
  std::string money() const;
  void select(int32 row);
  ItemRef itemAt(int32 row) const;

  UIEvent<std::string> _name, _rezuv;
  Ref<ListScroll> _list;
  TradeStatusData _data;
};

}  // namespace morva
