/*
 * Fills a window with one offer from the search and lets the player buy it from afar or visit the
 * seller. InitializeAsync() writes item, price, stall and seller from _data, then showMoney() adds
 * what the player could pay with. buy() asks for count and payment, buyFromAfar() looks at the
 * stall anew and sends the wish, and a success ends in close(). The payment choice lives in
 * _data.PaysFromBox, and close() hands it to the caller.
 */
#include "island/market/window_island_vendor_detail.h"

#include <algorithm>

#include "bridge/chara_id.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "island/market/window_island_purchase.h"
#include "island/visit/visit_island.h"
#include "net/requests/money_box.h"
#include "net/requests/stall.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "text/amounts.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// buy() compares an outcome with this by pointer and not by letters, so a success has to come back
// as this very constant.
constexpr const char* kBought = "vendor_buy_item"_text;

const char* outcomeText(const ResultPacket& answer) {
  return answer.result == 0 ? kBought : "vendor_buy_item_error"_text;
}
/// For who has gone on.
void logPurchase(const ResultPacket& answer) {
  textLog().say(answer.result == 0 ? MSG_INFO : MSG_ERROR, outcomeText(answer));
}

/// Buys from the seller's stall what lies there as it was found, for that price and no other. Gives
/// what came of it, a text's key; none when the log tells it later, and `late` is told.
Task<const char*> buyFromAfar(SearchItemUnit goods, StallPurchase purchase,
                              std::function<void()> late, CancelToken token) {
  // The search may be old by now, so the stall is read again before anything is paid. The goods
  // are held by value, since this coroutine sleeps while it waits.
  const auto stall = co_await awaited(RequestStallGoods(goods.customeruuid, token), nullptr);
  if (!stall) co_return "timeouted_signal"_text;
  const auto& there = stall->itemlist.array;
  // Price, item and number must all fit. With a price of 500 and 3 wanted, a place that holds 2 at
  // 500 is passed over, and so is one with 5 at 600.
  const auto same = std::ranges::find_if(there, [&](const ItemUnitPacket& unit) {
    const Item item(unit.item);
    return unit.unitprice == goods.price && item.isEqualItem(*purchase.item) &&
           item.getHaveNum() >= purchase.count;
  });
  if (same == there.end()) co_return "vendor_buy_item_error"_text;
  // The index comes from the stall as just read, for the goods may lie elsewhere than when they
  // were found.
  const BuyPacket wish{.customeruuid = goods.customeruuid,
                       .vendorindex = same->vendorindex,
                       .itemnum = int16(purchase.count)};
  const auto answer = co_await answeredInTime(
      RequestRemotePurchase({wish, goods.price, same->item}, purchase.paysFromBox, token)
          .tellsIfLost(logTradeInDoubt)
          .tellsIfLate(logPurchase),
      [=](const auto&) { late(); });
  // An empty answer turns into nullptr, which makes buy() stop without a message and leave the
  // window open.
  co_return answer ? outcomeText(**answer) : nullptr;
}

}  // namespace

// The search window asks this too, once this window has closed, to decide whether to look again.
bool WindowIslandVendorDetail::canBuy() {
  return SceneController::Instance()->CurrentScene == eScene::Island;
}

Task<bool> WindowIslandVendorDetail::InitializeAsync() {
  const auto& [goods, item, place] = _data.Goods;
  _item->show(*item);
  _price(priceText(goods.price));
  _stall(islandTitle(goods.title, goods.name));
  _seller(ConvertCharaID::getName(goods.name, goods.avataruuid));
  _canBuy(canBuy());
  co_await showMoney();
  co_return co_await UIHierarchyWindow::InitializeAsync();
}

Task<> WindowIslandVendorDetail::showMoney() {
  _money(priceText(customer().part<PlayerStatus>().status.bMoney));
  const bool paysFromBoxes = featureConfig().isUseVendorPayDeposit == 1;
  _boxPlace->setActive(paysFromBoxes);
  // Without payment from boxes there is nothing more to ask the server. With it, a missing answer
  // leaves the text for the box as it was.
  if (!paysFromBoxes) co_return;
  if (const auto box = co_await RequestDepositMoney(whileAlive())) _box(priceText(box->money));
}

Task<> WindowIslandVendorDetail::buy() {
  // Both ways of paying count here: while either request is unanswered, no second purchase starts.
  if (isStillAsked(PI_VendorItemBuyRemote, PI_VendorItemBuyRemoteDeposit)) co_return;
  const StallPurchase purchase =
      co_await ask<WindowIslandPurchase>({.Purchase = {.item = _data.Goods.item,
                                                       .price = _data.Goods.goods.price,
                                                       .isFromAfar = true,
                                                       .paysFromBox = _data.PaysFromBox}},
                                         object());
  // Kept before the purchase is tried, so that close() hands on the latest choice even if the
  // purchase fails.
  _data.PaysFromBox = purchase.paysFromBox;
  const char* outcome =
      co_await buyFromAfar(_data.Goods.goods, purchase, [this] { showMoney(); }, whileAlive());
  if (!outcome) co_return;
  co_await tell(outcome, object());
  // After a failure the window stays, and the player can try again or visit the stall.
  if (outcome == kBought) close();
}

void WindowIslandVendorDetail::visit() {
  const auto& goods = _data.Goods.goods;
  visitIsland({.avataruuid = goods.avataruuid,
               .customeruuid = goods.customeruuid,
               .avatarname = goods.name},
              object(), whileAlive());
}

void WindowIslandVendorDetail::close() {
  // The callback is copied first, so that it does not depend on _data while it runs, and it is
  // called before the window goes. It must be set: calling an empty std::function throws.
  const auto answer = _data.CallBack;
  answer(_data.PaysFromBox);
  Destory();
}

}  // namespace morva
