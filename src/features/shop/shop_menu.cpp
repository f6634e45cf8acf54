/*
 * Runs a shop opened by a field script, with one basket for buying and one for selling; _sells
 * decides which of them basket() hands to the shared window code. Changes of items or status lead
 * to refresh(), which renews purse, bag and goods while keeping what is chosen. A deal is
 * confirmed, checked against the basket once more, sent, and put back into the basket if it is
 * refused.
 */
#include "features/shop/shop_menu.h"

#include <limits>

#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/packets/shop.h"
#include "net/requests/shop.h"
#include "script/engine/script_manager.h"
#include "script/ui/script_window.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/status.h"
#include "text/amounts.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// The number in the script's wish becomes the index of the shop. The task ends only when the
// window is closed.
Task<int32> openShop(ScriptWish wish, Ref<SceneObject> owner) {
  co_await showUntilClosed<ShopMenu2>({wish.number}, owner);
  co_return 0;
}
const auto shopKind = scriptQuestion<openShop>(TYPE_SHOP, {.isForScript = false});

struct ShopWords {
  const char *title, *question, *rest;
};
constexpr ShopWords kBuying{"shop_buy_confirm"_text, "shop_confirm_buy"_text,
                            "shop_confirm_buy_price"_text},
    kSelling{"shop_sell_confirm"_text, "shop_confirm_sell"_text, "shop_confirm_sell_price"_text};

// A result of 0 is success. Two more lines explain a refusal when the sale would have overfilled
// the purse.
AnswerWords wordsOfDeal(const ResultPacket& answer, bool isTooMuch) {
  if (answer.result == 0) return {"shop_thank"_text};
  std::string why = getRString("shop_cant_sell"_text);
  if (isTooMuch)
    why += "\n" + getRString("shop_cant_sell_rezuv1"_text) + "\n" +
           getRString("shop_cant_sell_rezuv2"_text);
  return {why, /*isGood=*/false};
}

}  // namespace

void ShopMenu2::SetTransmitData(const WindowTransmitData& data) {
  const auto& shop = ScriptManager::Instance()->script().field.shops.at(size_t(data.shop));
  _title(shop.name);
  // Wares of an unknown kind are left out, and a price of 0 stands for the kind's own buying
  // price.
  for (const auto& [id, price] : shop.wares)
    if (const auto kind = GetItemData(id); kind->isKnown)
      _wares.wares.push_back({std::make_shared<Item>(kind), price ? price : kind->buyPrice});
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &ShopMenu2::refresh));
  onChange(CHANGE_FLAG::STATUS).add(_listening, bind(this, &ShopMenu2::refresh));
  _sides->SelectButton(0);
  refresh();
}

void ShopMenu2::refresh() {
  using enum ItemBag::Filter;
  _wares.purse = _goods.purse = customer().part<PlayerStatus>().status.bMoney;
  // The goods are built anew from the bag, so counts are carried over by uuid and StackControllId,
  // cut to what is still held: 5 chosen of a stack that shrank to 3 become 3.
  const auto before = std::exchange(_goods.wares, {});
  for (const auto& item : customer().part<ItemBag>().getItemMenuData(
           ItemBag::MENU_ALL,
           MENU_FILTER_DRESSUP | MENU_FILTER_NOTSALE | MENU_FILTER_LOCK | MENU_FILTER_EQUIP)) {
    Ware ware{item, item->price, item->getHaveNum()};
    for (const auto& old : before)
      if (old.item->uuid == item->uuid && old.item->StackControllId == item->StackControllId)
        ware.count = std::min(old.count, item->getHaveNum());
    _goods.wares.push_back(std::move(ware));
  }
  lookIntoBag(_wares);
  showWares();
}

void ShopMenu2::clear() {
  _wares.hasMetLimit = false;
  chooseNothing();
}

void ShopMenu2::chooseSide(ButtonExpansionGroup::ButtonData side) {
  const bool sells = side.index == 1;
  if (sells == _sells) return;
  // Set before clear(), which empties the basket of the side now shown. The other side keeps its
  // counts until the player returns to it, and is emptied then.
  _sells = sells;
  clear();
  _list->toStart();
}

void ShopMenu2::press(Ware& ware, Press press) {
  _sells ? _goods.press(ware, press) : _wares.press(ware, press);
}

std::string ShopMenu2::inMoney(int64 amount) const { return priceText(amount); }

Task<> ShopMenu2::deal() {
  // The gain is negative when buying, so purse + gain is what remains in either case. An empty
  // basket, too small a purse or a request still under way ends the deal here.
  const int64 total = basket().total(), purse = basket().purse, gain = _sells ? total : -total;
  if (total < 1 || purse + gain < 0 || isStillAsked(PI_ShopBuy, PI_ShopBuy2, PI_ShopSell))
    co_return;
  const ShopWords& words = _sells ? kSelling : kBuying;
  const std::string question = replaced(getRString(words.question, total), "@@", "\n") + "\n\n" +
                               getRString(words.rest) + inMoney(purse + gain);
  _wares.hasMetLimit = false;
  if (!co_await confirm(words.title, question) || isOutdated(basket().total() < 1)) co_return;
  // The player agreed to another sum, so the question is put again with the new one.
  if (basket().total() != total) co_return co_await deal();  // the bag has changed meanwhile

  std::vector<BuyItem2> bought;
  ShopSellPacket sold;
  // Has to be taken before clear() sets the counts to 0; the copies also serve to restore the
  // choice after a refusal.
  const auto chosen = basket().chosen();
  for (const auto& item : chosen) {
    bought.push_back({item->id, item->userSelectNum});
    sold.array.push_back({item->uuid, int8(item->userSelectNum)});
  }
  // Only a sale can get here: 2147483000 in the purse and a gain of 1000 pass the limit of
  // 2147483647. The buttons stop at it, but the purse may have grown since they were pressed.
  const bool isTooMuch = purse + gain > std::numeric_limits<int32>::max();
  clear();  // what is chosen from now on is another deal
  const auto answer =
      co_await awaited(_sells ? RequestShopSell(std::move(sold), int32(total), whileAlive())
                              : RequestShopBuy(std::move(bought), int32(total), whileAlive()),
                       object(), wordsOfDeal, isTooMuch);
  if (answer->result != 0) chooseAgain(chosen);
}

}  // namespace morva
