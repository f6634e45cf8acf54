/*
 * Shows the goods on a stall and buys from it. A Figure other than 0 means standing there: the
 * seller greets, and speech and goods take turns on the screen; from afar the goods show at once.
 * load() fetches the goods, and list() rebuilds _goods and _chosen from them. buy() settles the
 * purchase in a second window, and hear() takes the result and starts a load that the next
 * purchase waits for.
 */
#include "island/market/window_island_stall.h"

#include "foundation/localized_text.h"
#include "island/market/offer_row.h"
#include "island/market/stall_answers.h"
#include "island/market/window_island_purchase.h"
#include "island/visit/visit_island.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/status.h"
#include "ui/awaited.h"
#include "ui/items/window_item_detailed_information.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {
namespace {

const char* outcomeText(const ResultPacket& answer) {
  if (answer.result == 0) return "stall_buy"_text;
  const char* refusal = stallRefusal(answer, "stall_no_money"_text);
  // Codes without a text of their own still get a general refusal, so the result is never null.
  return refusal ? refusal : "server_refused"_text;
}

/// For who has gone on.
void logPurchase(const ResultPacket& answer) {
  textLog().say(answer.result == 0 ? MSG_INFO : MSG_ERROR, outcomeText(answer));
}

}  // namespace

Task<bool> WindowIslandStall::InitializeAsync() {
  _isThere(_data.Figure != 0);
  _isAfar(_data.Figure == 0);
  _title(islandTitle(_data.Island.title, _data.Island.avatarname));
  _search(_data.Search);
  _goodsPanel->show(_data.Figure == 0);
  _speechPanel->show(false);
  // The purse text holds both money and bag space, so either change redraws it.
  for (const auto change : {CHANGE_FLAG::STATUS, CHANGE_FLAG::ITEM})
    onChange(change).add(_listening, bind(this, &WindowIslandStall::showPurse));
  const bool isReady = co_await UIHierarchyWindow::InitializeAsync();
  // Not awaited, so the window needn't wait for the goods.
  answered(load());
  if (_data.Figure) greet();
  co_return isReady;
}

// ---- The seller

Task<> WindowIslandStall::greet() {
  const auto words =
      co_await awaited(RequestStallWords(_data.Island.customeruuid, whileAlive()), nullptr);
  // Without an answer _words stays as it was, and say() puts the stock text in place of empty
  // words.
  if (words) _words = *words;
  say(_words.dialog_welcome, "stall_mes_open"_text);
}

void WindowIslandStall::say(const std::string& words, const char* orElse) {
  _goodsPanel->show(false);
  _speechPanel->show(true);
  _speech(words.empty() ? getRString(orElse) : words);
}

void WindowIslandStall::next() {
  // The same button ends both speeches: after the greeting it leads to the goods, after the
  // farewell it closes the window.
  if (_isLeaving) return Destory();
  _speechPanel->show(false);
  _goodsPanel->show(true);
}

void WindowIslandStall::leave() {
  // From afar the window closes at once. At the stall the first call speaks the farewell and the
  // second closes, even if the player hasn't pressed on.
  if (!_data.Figure || std::exchange(_isLeaving, true)) return Destory();
  _hasBought ? say(_words.dialog_bye, "stall_mes_buy"_text)
             : say(_words.dialog_bye2, "stall_mes_nobuy"_text);
}

void WindowIslandStall::visit() { visitIsland(_data.Island, object(), whileAlive()); }

// ---- The goods

/// Behind whatever the player does. What they have chosen stays so while it lies there.
Task<> WindowIslandStall::load() {
  const auto told = co_await RequestStallGoods(_data.Island.customeruuid, whileAlive());
  if (told) co_return list(*told);
  leaveNote("timeouted_signal"_text);
  Destory();
}

void WindowIslandStall::list(const ShelfItemListPacket& told) {
  _goods.clear();
  for (const auto& unit : told.itemlist.array)
    if (const auto item = MakeItemFromItemPacket(unit.item)) _goods.push_back({unit, item});
  // Must run before _chosen is set, since isChosen() compares with the old choice. Goods are
  // matched by their index on the stall, and the fresh copy brings the current price and item.
  const auto still =
      std::ranges::find_if(_goods, [this](const Goods& goods) { return isChosen(goods); });
  _chosen = still == _goods.end() ? std::nullopt : std::optional(*still);
  show();
}

void WindowIslandStall::hear(const ResultPacket& answer) {
  // Gathers over all purchases, so a later refusal doesn't undo an earlier success when leave()
  // picks the farewell.
  _hasBought |= answer.result == 0;
  // Loads after refusals too, as the goods may have changed. The task is kept for buy() to await.
  _loading = load();
}

void WindowIslandStall::showPurse() {
  const auto& bag = customer().part<ItemBag>();
  _purse(priceText(customer().part<PlayerStatus>().status.bMoney) + "\n" +
         getRString("stall_bag"_text, bag.size - bag.getBagSpace(), bag.size));
}

void WindowIslandStall::show() {
  showPurse();
  _empty(_goods.empty() ? getRString("stall_goods_error"_text) : "");
  _canBuy(_chosen.has_value());
  _list->show(_goods,
              offerRow<Goods>([](const Goods& goods) { return goods.unit.unitprice; },
                              [this](const Goods& goods) { return isChosen(goods); }),
              [this](const Goods& goods) { choose(goods); });
}

void WindowIslandStall::choose(const Goods& goods) {
  // Tested before the choice is set, so that only a second tap on the same goods opens their
  // details.
  if (isChosen(goods)) CreateWindow<WindowItemDetailedInformation>({.Item = goods.item}, object());
  _chosen = goods;
  _canBuy(true);
}

Task<> WindowIslandStall::buy() {
  if (isStillAsked(PI_VendorItemBuy, PI_VendorItemBuyDeposit)) co_return;
  // The purchase bears no price, and the server takes what it has told last for seen.
  co_await answered(std::exchange(_loading, {}));
  // Asked only after the wait, because the fresh list may have taken the choice away.
  if (!_chosen) co_return co_await tell("stall_sold_out"_text, object());
  // These are copies, so a list that arrives during the questions doesn't alter this purchase.
  const auto [unit, item] = *_chosen;
  if (customer().part<ItemBag>().packing().room(unit.item) < 1)
    co_return co_await tell("stall_bag_space"_text, object());
  // isFromAfar keeps its default of false, so no fee is added here.
  const StallPurchase purchase = co_await ask<WindowIslandPurchase>(
      {.Purchase = {.item = item, .price = unit.unitprice, .paysFromBox = _paysFromBox}}, object());
  _paysFromBox = purchase.paysFromBox;
  const BuyPacket wish{.customeruuid = _data.Island.customeruuid,
                       .arrangeuuid = _data.Figure,
                       .vendorindex = unit.vendorindex,
                       .itemnum = int16(purchase.count)};
  const auto answer =
      co_await answeredInTime(RequestStallPurchase(wish, _paysFromBox, whileAlive())
                                  .tellsIfLost(logTradeInDoubt)
                                  .tellsIfLate(logPurchase),
                              [self = Ref(this)](const Verdict<ResultPacket>& late) {
                                // An answer after the wait is logged by logPurchase, and if the
                                // window is still there it updates the goods as well.
                                if (self) self->hear(*late);
                              });
  if (!answer) co_return;
  const ResultPacket& result = **answer;
  // Goes back to the title before hear(), so no new load is started.
  if (uint8(result.result) == STALL_ERROR) co_return IslandWords::returnToTitle();
  // Comes before the message, so the goods are already loading while the player reads.
  hear(result);
  co_await tell(outcomeText(result), object());
}

}  // namespace morva
