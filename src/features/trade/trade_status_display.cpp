/*
 * Shows one side of a trade: who gives, which items with their counts, and how much money. Places
 * without an item, and a missing sum, get a gray text instead of being left out.
 */
#include "features/trade/trade_status_display.h"

#include "bridge/chara_id.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "ui/items/window_item_detailed_information.h"

namespace morva {
namespace {

std::string nothing(const char* key) { return AddTextColorTag(getRString(key), COLOR_ASH_GRAY); }

bool isGiven(const ItemRef& item) { return item && item->id != 0; }

std::string givenName(const ItemRef& item) {
  return isGiven(item) ? item->getDrawName() : nothing("group_menu_trade_create_non_item"_text);
}
std::string givenCount(const ItemRef& item) {
  return isGiven(item) ? std::to_string(item->userSelectNum) : "";
}

// The player's own name comes from the player, another's from those nearby; for somebody who isn't
// near any more the name passed on is empty.
std::string traderName(int32 uuid) {
  const auto player = Player::Instance();
  const auto other = neighbourOf(uuid);
  const bool isOwn = uuid == customer().loginAvatarUuid;
  return ConvertCharaID::getName(isOwn ? player->status.name : other ? other->m_name : "", uuid);
}

}  // namespace

void TradeStatusDisplay::show(const TradeTerms& trade) {
  auto places = trade.items;
  // Two items become two and three null ones, for which isGiven() picks the gray text and a tap
  // opens nothing.
  places.resize(TradeTerms::kMostItems);
  _list->show(places, {column(givenName), column(givenCount)}, [this](const ItemRef& item) {
    if (item) CreateWindow<WindowItemDetailedInformation>({.Item = item}, object());
  });
  _name(traderName(trade.playerUuid));
  _rezuv(trade.money < 1 ? nothing("group_menu_trade_create_non_rezuv"_text)
                         : fillText("{0:N0}", trade.money));
}

}  // namespace morva
