/*
 * Lets the owner fill one place of the stall with a thing, a number of pieces and a price for
 * each. The window works on its own copy of the draft, from which begin() loads _item and _each;
 * choosing, pricing and comparing change those two and call show(). decide() checks the result
 * against the money limit and the bag, then gives it to the callback and closes the window.
 */
#include "island/stall/window_island_stall_goods.h"

#include "features/item/item_inventory_display.h"
#include "features/item/window_item_inventory_select.h"
#include "foundation/localized_text.h"
#include "island/market/offer_row.h"
#include "island/market/window_island_market_search.h"
#include "island/money/window_rezuv_calculator.h"
#include "state/bag.h"
#include "state/customer.h"
#include "text/amounts.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

constexpr int64 kHighestInput = INT32_MAX;

/// Of a large stack, as much as fits into a place.
ItemBag::Items listed(const std::vector<ItemPacket>& bag) {
  ItemBag::Items items;
  for (auto packet : bag) {
    // The packet is a copy, so cutting it leaves the bag's own count alone.
    if (packet.IsStackable()) packet.slotnum = std::min<int16>(packet.slotnum, ItemPacket::PLACE);
    items.push_back(std::make_shared<Item>(packet));
  }
  return items;
}

/// Where the server knows it to lie; 0 when it is in the bag.
int32 toldIndexOf(int32 uuid) {
  for (const auto& good : customer().part<Stalls>().goods)
    if (good.item.uuid == uuid) return good.vendorindex;
  // No real index is 0: shelves begin with 1, so the lowest is 100.
  return 0;
}

}  // namespace

Task<bool> WindowIslandStallGoods::InitializeAsync() {
  begin();
  return UIHierarchyWindow::InitializeAsync();
}

void WindowIslandStallGoods::begin() {
  const auto* good = _data.Draft.at(_data.Index);
  _item = good ? std::optional(good->item) : std::nullopt;
  _each = good ? good->unitprice : 0;
  show();
}

void WindowIslandStallGoods::show() {
  _name(_item ? offerName(Item(*_item)) : getRString("stall_select_item"));
  _count(_item ? std::to_string(_item->GetNum()) : "");
  _price(_each > 0 ? priceText(_each) : getRString("stall_select_price"_text));
  _hasItem(_item.has_value());
  _isWhole(_item && _each > 0);
}

/// Out of what the bag would hold without this place.
void WindowIslandStallGoods::chooseItem() {
  using enum ItemBag::Menu;
  using enum ItemBag::Filter;
  StallDraft others = _data.Draft;
  // With the place cleared, bagAfter() reckons its thing as back in the bag, so it can be chosen
  // again.
  others.clear(_data.Index);
  const auto items = listed(others.bagAfter(customer().part<ItemBag>().packing()).items());
  constexpr uint32 kFilter = MENU_FILTER_DRESSUP | MENU_FILTER_WEAPON_ISCRYSTA | MENU_FILTER_SEAL |
                             MENU_FILTER_DISPOSEABLE | MENU_FILTER_TRADEABLE | MENU_FILTER_EQUIP;
  CreateWindow<WindowItemInventorySelect>(
      {.SelectItemCallBack =
           [self = Ref(this)](const ItemRef& item, int32 count) {
             if (!self || !item) return;
             self->_item = *item;
             // What can't be stacked keeps its slotnum. A price entered before stays for the new
             // choice.
             if (item->IsStackable()) self->_item->slotnum = int16(count);
             self->show();
           },
       .InventorySetting = {.ActiveCategoryList = {MENU_USE, MENU_HEAL, MENU_COLLECT, MENU_EQUIP,
                                                   MENU_CRYSTA},
                            .ActiveFunctionList = {ItemInventoryDisplay::SelectItem},
                            .ItemList =
                                [items](int32 category) {
                                  return ItemBag::ofMenu(items, category, kFilter);
                                },
                            .UseItemNameColorType = StallColor}},
      object());
}

Task<> WindowIslandStallGoods::enterPrice() {
  StallDraft others = _data.Draft;
  others.clear(_data.Index);
  // The place's own goods are left out, or their old price would use up room that the new one may
  // fill. An item must have been chosen by now.
  const int64 most =
      highestPrice(_item->GetNum(), others.goods(), customer().part<Stalls>().keeping.takings);
  if (most < 1) co_return co_await tell("stall_money_limit"_text, object());
  const int64 price = co_await ask<WindowRezuvCalculator>({.Message = "stall_select_price"_text,
                                                           .LabelCurrent = "stall_old_price"_text,
                                                           .LabelEdit = "stall_new_price"_text,
                                                           .CurrentValue = _each,
                                                           .Max = most,
                                                           .UsesWords = false},
                                                          object());
  // 0 or less leaves the old price as it was.
  if (price > 0) _each = price;
  show();
}

Task<> WindowIslandStallGoods::compare() {
  const int64 price = co_await ask<WindowIslandMarketSearch>(
      {.Item = std::make_shared<Item>(*_item), .VendorIndex = toldIndexOf(_item->uuid)}, object());
  // Keeps the cast to int32 in decide() from wrapping. A price cut to INT32_MAX is still above
  // either limit for one piece, so isTooDear() refuses it there.
  _each = std::min(price, kHighestInput);
  show();
}

Task<> WindowIslandStallGoods::decide() {
  const ItemUnitPacket good{int16(_data.Index), *_item, int32(_each)};
  StallDraft then = _data.Draft;
  then.clear(_data.Index);  // it may have been too dear itself
  const int64 takings = customer().part<Stalls>().keeping.takings;
  const bool isDear = isTooDear(good, then.goods(), takings);
  then.put(good);
  // What lay here may go back to the bag and need a place there, while part of a larger stack put
  // in its stead frees none. Below 0 the bag would be overfull.
  const bool hasRoom = then.bagAfter(customer().part<ItemBag>().packing()).placesLeft() >= 0;
  const char* problem = isDear     ? "stall_money_error"_text
                        : !hasRoom ? "stall_bag_space"_text
                                   : nullptr;
  if (problem) {
    co_await tell(problem, object());
    // The refused choice gives way to what the draft holds at this place.
    co_return begin();
  }
  // A local copy, so the callable outlives whatever the call does to the window.
  const auto answer = _data.CallBack;
  answer(good);
  Destory();
}

}  // namespace morva
