/*
 * Shows four prices that the server reports for an item and hands the one picked to the caller.
 * InitializeAsync doesn't wait for load(), which fills the list when the answer comes, or leaves a
 * note and closes the window when none does.
 */
#include "island/market/window_island_market_search.h"

#include "engine/base/numbers.h"
#include "foundation/localized_text.h"
#include "island/market/offer_row.h"
#include "net/requests/stall.h"
#include "text/amounts.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

using Told = VendorReplyMarketDataPacket;

// Pairs each text with the packet's field, so that one loop builds the rows, in this order.
constexpr std::pair<const char*, double Told::*> kPrices[] = {
    {"stall_market_average"_text, &Told::averagePrice},
    {"stall_market_median"_text, &Told::medianPrice},
    {"stall_market_highest"_text, &Told::maxPrice},
    {"stall_market_lowest"_text, &Told::minPrice},
};

}  // namespace

Task<bool> WindowIslandMarketSearch::InitializeAsync() {
  _name(offerName(*_data.Item));
  const bool isReady = co_await UIHierarchyWindow::InitializeAsync();
  load();
  co_return isReady;
}

Task<> WindowIslandMarketSearch::load() {
  const auto told = co_await awaited(
      RequestMarketPrices(_data.Item->uuid, _data.VendorIndex, whileAlive()), nullptr);
  if (!told) {
    leaveNote("timeouted_signal"_text);
    co_return Destory();
  }
  using Price = std::pair<const char*, int64>;
  std::vector<Price> prices;
  for (const auto& [name, price] : kPrices)
    prices.push_back({name, toWhole<int64>((*told).*price)});
  // A negative number of sales is shown as 0.
  _sold(formatNumber(int64(std::max(told->allSellNum, 0)), "#,0"));
  _prices->show(prices,
                {column(&Price::first), column([](const Price& price) {
                   // A price of 0 or less appears as a dash, and the last column gives false for
                   // it.
                   return price.second > 0 ? priceText(price.second) : "-";
                 }),
                 column([](const Price& price) { return price.second > 0; })},
                [this](const Price& price) {
                  // Copied first, so that the function called doesn't depend on the window's own
                  // data while it runs.
                  const auto answer = _data.CallBack;
                  answer(price.second);
                  Destory();
                });
}

}  // namespace morva
