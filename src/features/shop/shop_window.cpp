/*
 * Draws a shop's rows and sums, and passes presses on them to the basket of the concrete shop. The
 * subclass supplies basket(), press(), type() and deal(); choose() sorts out what the window
 * handles itself. Rows are tied to wares by position, so showWares() must follow whenever the
 * wares or the side change, while showSums() is enough for a changed count.
 */
#include "features/shop/shop_window.h"

#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/icons.h"
#include "ui/items/window_item_list_yes_no_select.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"

namespace morva {

void ShopWindow::showWares() {
  const auto& wares = basket().wares;
  // Looks the ware up in the basket at each call, so the count column gives the present count and
  // not the one in the Ware it is handed.
  const auto now = [this](int32 row) -> const Ware& { return basket().wares[size_t(row)]; };
  // The name colour is fixed when the columns are made. The row's action number is cast straight
  // to Press, so the order of that enum has to agree with the row's buttons.
  _list->show(
      wares,
      {column([](const Ware& ware) { return itemIcon(*ware.item->kind); }),
       column([color = nameColor()](const Ware& ware) { return itemName(*ware.item, color); }),
       column([this](const Ware& ware) { return inMoney(ware.price); }),
       column([](const Ware& ware) { return fmt::format("({})", ware.held); }),
       column([now](const Ware&, int32 row) { return now(row).count; }),
       column([this](const Ware& ware) { return _pick.isChosen(ware.item); })},
      [this](const Ware&, ListChoice choice) { choose(size_t(choice.row), Press(choice.action)); });
  showSums();
}

void ShopWindow::showSums() {
  _purse(inMoney(basket().purse));
  _total(inMoney(basket().total()));
  _canDeal(basket().total() > 0);
}

void ShopWindow::lookIntoBag(Basket& basket) {
  const auto& bag = customer().part<ItemBag>();
  basket.bag = bag.packing();
  for (auto& ware : basket.wares) ware.held = bag.getItemAllSlotNum(ware.item->id);
}

void ShopWindow::chooseNothing() {
  for (auto& ware : basket().wares) ware.count = 0;
  showWares();
}

// The refused items are copies, so they are matched by id, uuid and StackControllId. With 5
// refused, 2 chosen since and 3 left, 3 are added. left() is asked anew for each ware and so
// counts those already put back.
void ShopWindow::chooseAgain(const std::vector<ItemRef>& refused) {
  for (const auto& item : refused)
    for (auto& ware : basket().wares)
      if (ware.item->id == item->id && ware.item->uuid == item->uuid &&
          ware.item->StackControllId == item->StackControllId)
        ware.count += std::clamp(item->userSelectNum, 0, left(ware));
  showWares();
}

void ShopWindow::choose(size_t row, Press press) {
  Ware& ware = basket().wares[row];
  // Comes before the kind of press is looked at, so the other buttons of a row pick its ware too.
  // Only a repeated Select opens the explanation.
  const bool isAgain = _pick.tap(ware.item);
  if (press == Press::Select) {
    if (isAgain) _pick.explain(object());
  } else if (press == Press::Type) {
    askCount(row);
  } else {
    // The parameter hides the method of the same name, hence this->.
    this->press(ware, press);
  }
  showSums();
}

Task<> ShopWindow::askCount(size_t row) {
  // Past this line the raised limit is in force, so Max below is 990, or 1 for equipment.
  if (featureConfig().isUseShopUpperLimitRelease != 1 || !takesTypedCounts()) co_return;
  // A copy, as the wares may be replaced while the player types.
  const Ware ware = basket().wares[row];
  const int32 count =
      co_await ask<WindowInputNumber>({.WindowTitle = "vendor_search_buy_num_title"_text,
                                       .Current = ware.count,
                                       .Min = 1,
                                       .Max = Basket::most(ware),
                                       .EnterButtonText = "determined"_text,
                                       .CancelButtonText = "cancel"_text,
                                       .UseLoopNum = true},
                                      object());
  auto& wares = basket().wares;
  // The row number may be stale by now, and basket() may even be the other side's, so the ware is
  // found by its item. If it is gone, the typed count is dropped.
  const auto same = std::ranges::find(wares, ware.item, &Ware::item);
  if (same == wares.end()) co_return;
  type(*same, count);
  // The answer comes after choose() has returned, so the list and the sums are renewed here.
  _list->refresh();
  showSums();
}

Task<bool> ShopWindow::confirm(std::string title, std::string message) {
  return ask<WindowItemListYesNoSelect>(
      {.WindowTitleText = title,
       .WindowMessageText = message,
       .ItemList = basket().chosen(),
       .UseItemNameColorType = StorageColor,
       .UseItemCountType = WindowItemListYesNoSelect::UserSelectNum},
      object());
}

void ShopWindow::say(std::string text) { tell(std::move(text), object()); }

}  // namespace morva
