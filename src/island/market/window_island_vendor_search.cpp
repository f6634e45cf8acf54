/*
 * Looks for a word on all stalls and lists the offers in an order the player picks. take() keeps
 * what is typed, search() makes it the word sought, and searchAgain() empties the list, asks the
 * server and fills _offers. show() sorts and draws whatever _offers holds at that time. open()
 * shows one offer and, on an island, repeats the search with _sought, whatever was typed since.
 */
#include "island/market/window_island_vendor_search.h"

#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "foundation/setting.h"
#include "island/market/offer_row.h"
#include "island/market/wanted_items.h"
#include "island/market/window_island_vendor_detail.h"
#include "net/requests/stall.h"
#include "state/settings/feature_config.h"
#include "text/typed_text.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// Those who search by items may type more: what they mean is found here.
bool searchesByItems() { return featureConfig().isSecondVendorSearch == 1; }
int32 longestWord() {
  if (!searchesByItems()) return 9;
  return Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN ? 23 : 26;
}

/// Why there is nothing to show: a text's key.
const char* problemOf(const Reply<VendorSearchPacketRes>& answer) {
  if (answer.ending == Ending::TimedOut) return "timeouted_signal"_text;
  if (!answer) return "communi_error"_text;
  // Any other result gives nullptr, which searchAgain() takes as a success, even if no offers
  // came.
  return answer->result.result == SHORT_WORD    ? "vendor_search_short_word"_text
         : answer->result.result == SERVER_BUSY ? "server_busy"_text
                                                : nullptr;
}

}  // namespace

Task<bool> WindowIslandVendorSearch::InitializeAsync() {
  _word->characterLimit = longestWord();
  _word->setPlaceholder(getRString("vendor_search_tap_item_name"_text));
  take("");
  _foundNothing(false);
  // With no offers yet, this sets up the order buttons and fills _isAscending for the first time.
  show();
  return UIHierarchyWindow::InitializeAsync();
}

void WindowIslandVendorSearch::take(const std::string& word) {
  _typed = searchWord(word);
  _canSearch(!_typed.empty());
}

Task<> WindowIslandVendorSearch::search() {
  // A copy, so that typing on does not change what a later searchAgain() looks for.
  _sought = _typed;
  return searchAgain();
}

/// That takes its time: meanwhile the player can leave, or look for something else, which ends this
/// search.
Task<Reply<VendorSearchPacketRes>> WindowIslandVendorSearch::ask(std::vector<int32> items) {
  _searching = CancelSource();
  // Either ends the wait: the window going away, or a cancel of _searching by the next search.
  const CancelToken token(whileAlive(), _searching.token());
  // It lives as long as this coroutine waits, and goes however the request ends.
  const WaitingMark mark;
  co_return co_await (searchesByItems() ? SearchStalls(ItemIdArray{std::move(items)}, token)
                                        : SearchStalls(VendorSearchPacket{_sought}, token));
}

Task<> WindowIslandVendorSearch::searchAgain() {
  // This comes before all else, so that an older search is stopped even when the new word turns
  // out to have a problem.
  _searching.cancel();
  _offers.clear();
  _foundNothing(false);
  show();
  const WantedItems wanted = searchesByItems() ? wantedItems(_sought) : WantedItems{};
  if (wanted.problem) co_return co_await tell(wanted.problem, object());
  const auto answer = co_await ask(wanted.ids);
  if (const char* problem = problemOf(answer)) co_return co_await tell(problem, object());
  _offers = offersOf(answer->list.array);
  _foundNothing(_offers.empty());
  _order = 0;
  // Emptied so that show() fills in the default directions again. This happens only after a good
  // answer; a failed search keeps the chosen order.
  _isAscending.clear();
  show();
  _list->toStart();
}

void WindowIslandVendorSearch::order(ButtonExpansionGroup::ButtonData by) {
  // std::exchange gives the order from before. Going from 0 to 1 only switches, and 1 keeps its
  // last direction; pressing 1 once more flips it.
  if (std::exchange(_order, by.index) == by.index) _isAscending[size_t(_order)].flip();
  show();
  _list->toStart();
}

void WindowIslandVendorSearch::show() {
  const auto orders = OfferOrder::all();
  if (_isAscending.empty())
    for (const auto& order : orders) _isAscending.push_back(order.isAscending);
  _orders->SelectButton(_order);
  // Button i stands for order i, so the group needs a button for each of the orders.
  for (size_t i = 0; i < orders.size(); ++i)
    _orders->m_buttonDatas[i].button->SetText(getRString(orders[i].name) +
                                              (_isAscending[i] ? "↑" : "↓"));
  orders[size_t(_order)].sort(_offers, _isAscending[size_t(_order)]);
  _list->show(_offers, offerRow<Offer>([](const Offer& offer) { return offer.goods.price; }),
              [this](const Offer& offer) { open(offer); });
}

/// On an island others may have bought meanwhile, as well as the player.
Task<> WindowIslandVendorSearch::open(Offer offer) {
  // What comes back is the way to pay that the player chose last, and the next offer opens with
  // it.
  _paysFromBox = co_await ask<WindowIslandVendorDetail>(
      {.Goods = std::move(offer), .PaysFromBox = _paysFromBox}, object());
  if (WindowIslandVendorDetail::canBuy()) co_await searchAgain();
}

}  // namespace morva
