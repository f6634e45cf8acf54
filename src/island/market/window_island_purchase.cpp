/*
 * Shows a planned purchase and lets the player change its count and the money that pays. The
 * StallPurchase in _data is the only state: InitializeAsync adds purse and box, the buttons alter
 * it, and show() draws everything anew from it. buy() passes it to CallBack, which has to do the
 * actual buying.
 */
#include "island/market/window_island_purchase.h"

#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "island/market/offer_row.h"
#include "net/requests/money_box.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "text/amounts.h"
#include "ui/awaited.h"

namespace morva {

Task<bool> WindowIslandPurchase::InitializeAsync() {
  StallPurchase& now = _data.Purchase;
  now.purse = customer().part<PlayerStatus>().status.bMoney;
  if (featureConfig().isUseVendorPayDeposit == 1)
    if (const auto box = co_await awaited(RequestDepositMoney(whileAlive()), nullptr))
      now.box = box->money;
  // A wish to pay from the box is dropped when there is none; money() would otherwise count 0.
  now.paysFromBox &= now.box.has_value();
  _name(offerName(*now.item));
  _hasOtherMoney(now.box.has_value());
  show();
  co_return co_await UIHierarchyWindow::InitializeAsync();
}

void WindowIslandPurchase::show() {
  using Line = std::pair<const char*, std::string>;
  const StallPurchase& now = _data.Purchase;
  const auto inRed = [](std::string text) { return AddTextColorTag(text, COLOR_SCARLET); };
  std::vector<Line> lines{{"vendor_price"_text, priceText(now.price)}};
  if (now.isFromAfar) lines.push_back({"vendor_commission"_text, priceText(StallPurchase::kFee)});
  const std::string cost = priceText(now.cost());
  // Two at 3,000 from afar cost 16,000 with the fee. With 15,000 at hand the cost is red, yet
  // buying stays possible, as isPossible() lets everything from afar through.
  lines.push_back({"stall_cost"_text, now.rest() < 0 ? inRed(cost) : cost});
  lines.push_back(
      {now.paysFromBox ? "deposit_rezuv"_text : "stall_have_rezuv"_text, priceText(now.money())});
  lines.push_back({"vendor_after_rezuv"_text, priceText(now.rest())});
  _lines->show(lines, {column(&Line::first), column(&Line::second)});

  _count(fmt::format("{} / {}", now.count, now.item->getHaveNum()));
  _otherMoney(now.paysFromBox ? "possession"_text : "deposit"_text);
  _canBuy(now.isPossible());
}

void WindowIslandPurchase::addCount(int32 more) {
  // With five in stock, one more than 5 gives 1, and one less than 1 gives 5.
  _data.Purchase.addCount(more);
  show();
}

void WindowIslandPurchase::changeMoney() {
  _data.Purchase.paysFromBox ^= true;
  show();
}

void WindowIslandPurchase::buy() {
  const auto [purchase, answer] = _data;
  answer(purchase);
  Destory();
}

}  // namespace morva
