/*
 * Shows what waits for room beside one category of the bag, with a pick in each list and a third
 * for the item explained. An exchange needs both picks; ending throws away what still waits, after
 * a question. Changes to the items lead back to show, and onStep closes the window when nothing is
 * left to decide.
 */
#include "features/item/window_item_cram.h"

#include <algorithm>

#include "characters/player.h"
#include "features/item/item_manager.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "ui/items/item_row.h"
#include "ui/items/window_item_list_yes_no_select.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {

void WindowItemCram::onCreate() {
  UIHierarchyWindow::onCreate();
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &WindowItemCram::show));
}

void WindowItemCram::onStep() {
  const auto player = Player::Instance();
  if (!player || !player->isAlive() || !customer().part<ItemBag>().isAnyWaiting()) Destory();
}

void WindowItemCram::show() {
  const auto& items = customer().part<ItemBag>();
  const auto own =
      items.getItemMenuData(_menu, ItemBag::MENU_FILTER_EQUIP | ItemBag::MENU_FILTER_LOCK |
                                       ItemBag::MENU_FILTER_DISPOSEABLE);
  // The pointer to member lets both lists share this code while each keeps its own pick.
  const auto fill = [this](ListScroll& list, const ItemBag::Items& shown,
                           ItemPick WindowItemCram::* pick) {
    (this->*pick).follow(shown);
    list.show(shown,
              itemRow([](auto& item) { return item->getDrawName(); },
                      [](auto& item) { return std::to_string(item->getHaveNum()); },
                      [this, pick](auto& item) { return (this->*pick).chosen() == item; }),
              [this, pick](const ItemRef& item) { choose(pick, item); });
  };
  fill(*_waiting, items.exceedItem(), &WindowItemCram::_waitingPick);
  fill(*_own, own, &WindowItemCram::_ownPick);
  _isOwnEmpty(own.empty());
  // The explained item must still be picked in one of the lists. Otherwise the text falls back to
  // the waiting pick, which has just been brought up to date.
  if (!_waitingPick.isChosen(_shown.chosen()) && !_ownPick.isChosen(_shown.chosen()))
    _shown = _waitingPick;
  _explanation(_shown.comment());
  _isChosen(bool(_shown));
}

void WindowItemCram::choose(ItemPick WindowItemCram::* pick, const ItemRef& item) {
  (this->*pick).set(item);
  _shown.set(item);
  _explanation(_shown.comment());
  _isChosen(true);
}

void WindowItemCram::OnSelectUserItemCategoryTab(ButtonExpansionGroup::ButtonData tab) {
  _menu = tab.index;
  show();
  _own->toStart();
}

void WindowItemCram::OnSelectButtonCramExchange() {
  if (!_waitingPick || !_ownPick) {
    ask<WindowConfirm>({.MessageText = "stall_select_item", .ButtonText = "close"}, object());
    return;
  }
  ItemManager::Instance()->exchangeExceedItem(_ownPick.chosen(), _waitingPick.chosen());
  // Cleared only after the exchange has been given both items, so the next one starts with new
  // choices.
  _waitingPick = _ownPick = _shown = {};
  show();
}

Task<> WindowItemCram::OnSelectButtonCramEnd() {
  // Kept to compare with what waits after the answer, as more may arrive while the question is
  // open.
  const auto asked = customer().part<ItemBag>().exceedItem();
  const bool isSure = co_await ask<WindowItemListYesNoSelect>(
      {.WindowTitleText = "multiple_select_confirm_title"_text,
       .WindowMessageText = "multiple_select_confirm_comment"_text,
       .ItemList = asked},
      object());
  const auto isSame = [](const ItemRef& one, const ItemRef& other) {
    return one->uuid == other->uuid && one->getHaveNum() == other->getHaveNum();
  };
  if (!isSure) co_return;
  // Disposing takes no list and would include things never shown. If a stack of 3 has become 5, or
  // the order differs, the question is asked again with the new list.
  if (!std::ranges::equal(asked, customer().part<ItemBag>().exceedItem(), isSame))
    co_return co_await OnSelectButtonCramEnd();  // what has come meanwhile the player hasn't seen
  ItemManager::Instance()->disposeExceedItems();
  Destory();
}

}  // namespace morva
