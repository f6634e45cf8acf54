#include "features/trade/trade_status_display.h"

#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"

namespace morva {
namespace {

std::string nothing(const char* key) { return AddTextColorTag(getRString(key), COLOR_ASH_GRAY); }

}  // namespace

void TradeStatusDisplay::SetTradeStatusData(TradeStatusData data) {
  _data = std::move(data);
  std::vector<Row> rows;
  for (int32 i = 0; i < TRADE_LIST_INDEX_REZUV; ++i) rows.push_back(rowOf(itemAt(i)));
  _list->show(rows, {column(&Row::text), column(&Row::count)},
              [this](const Row&, ListChoice choice) { select(choice.row); });
  _name(name());
  _rezuv(money());
}

ItemRef TradeStatusDisplay::itemAt(int32 row) const {
  return size_t(row) < _data.Trade.items.size() ? _data.Trade.items[size_t(row)] : nullptr;
}

void TradeStatusDisplay::select(int32 row) {
  if (const auto selected = _data.ItemListSelectCallBack) selected(itemAt(row), row);
}

bool TradeStatusDisplay::isMissing(const ItemRef& item) const {
  const auto& known = _data.CompulsionPossessionTradeItemList;
  const bool isKnown = !_data.UseTradeRequestMode && std::ranges::count(known, item);
  return _data.CheckPossessionItemFlag && !isKnown && !_data.Trade.isHeld(*item);
}

TradeStatusDisplay::Row TradeStatusDisplay::rowOf(const ItemRef& item) const {
  if (!item || item->id == 0)
    return {nothing(_data.ListEmptyTagType == Select ? "group_menu_trade_create_item_tap"_text
                                                     : "group_menu_trade_create_non_item"_text),
            ""};
  Row row{item->getDrawName(), std::to_string(item->userSelectNum)};
  if (isMissing(item))
    for (auto* text : {&row.text, &row.count}) *text = AddTextColorTag(*text, COLOR_RED);
  return row;
}

std::string TradeStatusDisplay::money() const {
  const int32 money = _data.Trade.money;
  if (money < 1)
    return nothing(_data.ListEmptyTagType == Select ? "group_menu_trade_create_rezuv_tap"_text
                                                    : "group_menu_trade_create_non_rezuv"_text);
  const std::string text = fillText("{0:N0}", money);
  const bool isMissing = _data.CheckPossessionItemFlag && !_data.Trade.isAffordable();
  return isMissing ? AddTextColorTag(text, COLOR_RED) : text;
}

std::string TradeStatusDisplay::name() const {
  if (_data.TargetUserType == TradeRelease) return getRString("group_menu_trade_create_release");
  if (_data.TargetUserType == TradeDesired)
    return getRString("group_menu_trade_create_desired_item");
  const auto player = Player::Instance();
  if (_data.Trade.playerUuid == player->avatarUUID) return player->status.name;
  const auto other = neighbourOf(_data.Trade.playerUuid);
  return other ? other->m_name : "";
}

}  // namespace morva
