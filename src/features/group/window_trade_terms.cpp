/*
 * Lets the player edit the terms of a trade and hands them to a callback. Gifts are kept in
 * _choice, wishes in _wished and money in _terms, and terms() puts them together into one packet.
 * Changes end in show(), which draws both sides from a fresh terms(). enter() has the packet
 * reviewed before the callback gets it. withTerms() wraps the window for callers such as
 * WindowRoomSetting.
 */
#include "features/group/window_trade_terms.h"

#include "features/group/room_form.h"
#include "features/group/trade.h"
#include "features/group/window_wish.h"
#include "features/item/window_item_inventory_select.h"
#include "features/trade/terms.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

/// Empty places aren't, nor is what nobody knows.
bool isThing(const auto& item) { return GetItemData(item.id)->isKnown; }

}  // namespace

void WindowTradeTerms::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  _terms = data.Terms;
  const auto& wishes = _terms.desiredItemList.array;
  // The loop reads a flag for each wish, so this list has to be as long.
  _terms.itemFlagList.resize(wishes.size());
  for (size_t i = 0; i < wishes.size(); ++i) _wished.push_back({wishes[i], _terms.itemFlagList[i]});
  // Comes after the pairing, so that wishes keep their own flags: of the places A, empty, B, what
  // stays is A and B, with flags 0 and 2.
  std::erase_if(_wished, [](auto& wish) { return !isThing(wish.item); });
  for (const auto& gift : _terms.rewardItemList.array) _choice->add(gift.uuid, gift.GetNum());
  // Has to come before show(), for terms() asks _kind what is chosen.
  _kind->offer(
      {"group_menu_trade_create_type_normal"_text, "group_menu_trade_create_type_select"_text},
      _terms.tradeCategory, [this](int32) { show(); });
  show();
}

/// Wishes have five places on their way to the others. What those have of them the server tells.
GroupTradeSetting WindowTradeTerms::terms() const {
  auto terms = _terms;
  terms.tradeCategory = int16(_kind->chosen());
  TradeTerms given;
  given.take(*_choice);
  terms.rewardItemList = given.packet().itemArray;
  // Both lists get five places whatever the number of wishes: two wishes fill places 0 and 1, and
  // places 2 to 4 stay empty with flag 0.
  terms.desiredItemList.array.assign(kTradeItems, {});
  terms.itemFlagList.assign(kTradeItems, 0);
  for (size_t i = 0; i < _wished.size() && i < kTradeItems; ++i) {
    terms.desiredItemList.array[i] = _wished[i].item;
    terms.itemFlagList[i] = _wished[i].takesAnyStar;
  }
  terms.desiredItemMatchingList.clear();
  return terms;
}

/// A tap takes a gift out again, and changes a wish.
void WindowTradeTerms::show() {
  const RoomTrade trade(terms());
  _gifts->show(trade.gift.items, tradeRow(trade.gift, /*isPlayers=*/true),
               [this](const ItemRef& gift) {
                 _choice->add(gift->uuid, -gift->userSelectNum);
                 show();
               });
  // The row is taken as an index into _wished, so the wishes shown have to stand in the same order
  // as there.
  _wishes->show(trade.wish.items, tradeRow(trade.wish, /*isPlayers=*/false),
                [this](const ItemRef&, ListChoice choice) { changeWish(size_t(choice.row)); });
  _giftMoney(tradeMoney(trade.gift, /*isPlayers=*/true));
  _wishMoney(tradeMoney(trade.wish, /*isPlayers=*/false));
  const bool isFixed = _kind->chosen() == GroupTradeSetting::TRADE_CATEGORY_SELECT;
  _sides(isFixed);
  _about(isFixed ? "" : "group_trade_normal_about"_text);
  _canWish(trade.wish.items.size() < kTradeItems);
}

void WindowTradeTerms::addGift() {
  using enum ItemBag::Menu;
  using enum ItemBag::Filter;
  using enum ItemInventoryDisplay::eFunctionType;
  CreateWindow<WindowItemInventorySelect>(
      {.SelectItemCallBack =
           [self = Ref(this)](ItemRef item, int32 count) {
             if (!self) return;
             self->_choice->set(*item, count);
             self->show();
           },
       .InventorySetting = {.ActiveCategoryList = {MENU_USE, MENU_HEAL, MENU_COLLECT, MENU_EQUIP,
                                                   MENU_CRYSTA},
                            .ActiveFunctionList = {Preview, SelectItem},
                            .ItemListFilter = MENU_FILTER_TRADEABLE | MENU_FILTER_EQUIP |
                                              MENU_FILTER_SEAL | MENU_FILTER_DRESSUP |
                                              MENU_FILTER_WEAPON_ISCRYSTA,
                            .Choice = _choice,
                            .PossibleSelectElementNum = int32(kTradeItems),
                            .PossibleSelectLimitCallback =
                                [self = Ref(this)](const ItemRef&) {
                                  if (self) tell("trade_limit"_text, self->object(), "trade"_text);
                                },
                            .UseItemNameColorType = StallColor}},
      object());
}

// A place equal to the number of wishes means a new one, as addWish() passes it. The list grows
// only once the answer is there. An answer without an id erases the place: of three wishes,
// removing place 1 moves the last from 2 to 1.
Task<> WindowTradeTerms::changeWish(size_t place) {
  const bool isNew = place == _wished.size();
  const auto wish =
      co_await ask<WindowWish>({isNew ? WindowWish::Wish() : _wished[place]}, object());
  if (isNew) _wished.emplace_back();
  _wished[place] = wish;
  if (!wish.item.id) _wished.erase(_wished.begin() + ptrdiff_t(place));
  show();
}

// Starts at the former amount, but not above the most: with 500 offered before and 300 left, at
// 300.
Task<int32> WindowTradeTerms::askForMoney(int32 now, int32 most) {
  return ask<WindowInputNumber>(
      {.WindowTitle = "group_trade_money_title", .Current = std::min(now, most), .Max = most},
      object());
}
Task<> WindowTradeTerms::setGiftMoney() {
  _terms.rewardRezuv =
      co_await askForMoney(_terms.rewardRezuv, customer().part<PlayerStatus>().status.bMoney);
  show();
}
Task<> WindowTradeTerms::setWishMoney() {
  _terms.desiredRezuv = co_await askForMoney(_terms.desiredRezuv, INT32_MAX);
  show();
}

// Review and callback get the same copy, taken before the wait. A trade with nothing on either
// side, or one turned down in the review, leaves the window open and the callback uncalled.
Task<> WindowTradeTerms::enter() {
  const auto chosen = terms();
  if (hasTrade(chosen)) {
    const RoomTrade trade(chosen);
    if (trade.gift.isEmpty() && trade.wish.isEmpty()) {
      co_await tell("group_create_dont_select", object(), "group_trade");
      co_return;
    }
    if (!co_await reviewTrade(trade, object())) co_return;
  }
  _callBack(chosen);
  Destory();
}

Task<GroupNewSetting> withTerms(GroupSetting setting, Ref<SceneObject> owner) {
  GroupTradeSetting terms;
  if (setting.category == kTradeRoom && featureConfig().isUseGroupChatTrade == 1)
    terms = co_await ask<WindowTradeTerms>({customer().part<ChatRoom>().trade}, owner);
  // A trade is between the leader and one other, so this overrides the number chosen in the form.
  if (hasTrade(terms)) setting.maxnum = 2;
  co_return {std::move(setting), std::move(terms)};
}

}  // namespace morva
