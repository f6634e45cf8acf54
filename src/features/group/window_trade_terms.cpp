#include "features/group/window_trade_terms.h"

#include "characters/player.h"
#include "features/group/trade.h"
#include "features/items/window_item_inventory_select.h"
#include "features/items/window_item_list_select.h"
#include "foundation/localized_text.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

void setCount(auto& item, int32 count) {
  if (Item::stacks(GetItemData(item.id)->type)) item.slotnum = int16(count);
}

/// Of all that players can trade. In Japanese a name is found by its reading, too.
std::vector<ItemRef> searchItems(const std::string& name) {
  std::vector<ItemRef> found;
  for (const auto& item : SearchItemName("%" + name + "%")) {
    auto one = std::make_shared<Item>(std::make_shared<ItemDB>(item), 1);
    if (!one->isSeal() && !one->isChargeItem() && one->isTradeableItem()) found.push_back(one);
  }
  return found;
}

}  // namespace

void WindowTradeTerms::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  _terms = data.Terms;
  _terms.itemFlagList.resize(_terms.desiredItemList.array.size());
  for (size_t i = _terms.itemFlagList.size(); i-- > 0;)
    if (!_terms.desiredItemList.array[i].id) {
      _terms.desiredItemList.array.erase(_terms.desiredItemList.array.begin() + ptrdiff_t(i));
      _terms.itemFlagList.erase(_terms.itemFlagList.begin() + ptrdiff_t(i));
    }
  std::erase_if(_terms.rewardItemList.array, [](auto& item) { return item.id == 0; });
  show();
}

/// A tap takes a thing out again.
void WindowTradeTerms::show() {
  const RoomTrade trade(_terms);
  _gifts->show(trade.gift.items, tradeRow(), [this](const ItemRef&, ListChoice choice) {
    auto& gifts = _terms.rewardItemList.array;
    gifts.erase(gifts.begin() + choice.row);
    show();
  });
  _wishes->show(trade.wish.items, tradeRow(), [this](const ItemRef&, ListChoice choice) {
    _terms.desiredItemList.array.erase(_terms.desiredItemList.array.begin() + choice.row);
    _terms.itemFlagList.erase(_terms.itemFlagList.begin() + choice.row);
    show();
  });
  _giftMoney(getRString("group_trade_money", _terms.rewardRezuv));
  _wishMoney(getRString("group_trade_money", _terms.desiredRezuv));
  _canGive(trade.gift.items.size() < kTradeItems);
  _canWish(trade.wish.items.size() < kTradeItems);
}

void WindowTradeTerms::addGift() {
  using enum ItemManager::Menu;
  using enum ItemManager::Filter;
  using enum ItemInventoryDisplay::eFunctionType;
  CreateWindow<WindowItemInventorySelect>(
      {.SelectItemCallBack =
           [self = Ref(this)](ItemRef item, int32 count) {
             if (!self || !item || count < 1) return;
             auto& gifts = self->_terms.rewardItemList.array;
             std::erase_if(gifts, [&](auto& one) { return one.uuid == item->uuid; });
             gifts.push_back(*item);
             setCount(gifts.back(), count);
             self->show();
           },
       .InventorySetting = {.ActiveCategoryList = {MENU_USE, MENU_HEAL, MENU_COLLECT, MENU_EQUIP,
                                                   MENU_CRYSTA},
                            .ActiveFunctionList = {Preview, SelectItem},
                            .ItemListFilter = MENU_FILTER_TRADEABLE | MENU_FILTER_EQUIP |
                                              MENU_FILTER_SEAL | MENU_FILTER_DRESSUP |
                                              MENU_FILTER_WEAPON_ISCRYSTA,
                            .UseItemNameColorType = StallColor}},
      object());
}

Task<> WindowTradeTerms::addWish() {
  const auto name = co_await ask<WindowInputField>(
      {.Title = "group_trade_search", .EnterButtonText = "determine", .CancelButtonText = "cancel"},
      object());
  if (name.value_or("").empty()) co_return;
  const auto found = searchItems(*name);
  if (found.empty()) {
    co_await ask<WindowConfirm>({.MessageText = "group_trade_unknown", .ButtonText = "ok"},
                                object());
    co_return;
  }
  const auto item = co_await ask<WindowItemListSelect>(
      {.TitleText = "group_trade_search", .ItemList = found}, object());
  REItemPacket wish{.id = item->id, .type = item->type()};
  if (item->isStackable()) {
    wish.flag = ItemPacket::STACKABLE;
    wish.slotnum = int16(co_await ask<WindowInputNumber>(
        {.WindowTitle = item->kind->name, .Current = 1, .Min = 1, .Max = ItemManager::MAX_ITEM_NUM},
        object()));
  }
  _terms.desiredItemList.array.push_back(wish);
  _terms.itemFlagList.push_back(0);
  show();
}

Task<int32> WindowTradeTerms::askForMoney(int32 now, int32 most) {
  return ask<WindowInputNumber>(
      {.WindowTitle = "group_trade_money_title", .Current = std::min(now, most), .Max = most},
      object());
}
Task<> WindowTradeTerms::setGiftMoney() {
  _terms.rewardRezuv = co_await askForMoney(_terms.rewardRezuv, Player::Instance()->status.bMoney);
  show();
}
Task<> WindowTradeTerms::setWishMoney() {
  _terms.desiredRezuv = co_await askForMoney(_terms.desiredRezuv, INT32_MAX);
  show();
}

/// Wishes have five places on their way to the others.
void WindowTradeTerms::enter() {
  const bool isEmpty = _terms.rewardItemList.array.empty() &&
                       _terms.desiredItemList.array.empty() && !_terms.rewardRezuv &&
                       !_terms.desiredRezuv;
  _terms.tradeCategory =
      isEmpty ? GroupTradeSetting::TRADE_CATEGORY_NORMAL : GroupTradeSetting::TRADE_CATEGORY_SELECT;
  _terms.desiredItemList.array.resize(kTradeItems);
  _terms.itemFlagList.resize(kTradeItems);
  answer(_terms);
}

void WindowTradeTerms::answer(std::optional<GroupTradeSetting> terms) {
  if (auto told = std::exchange(_callBack, nullptr)) told(std::move(terms));
  Destory();
}

}  // namespace morva
