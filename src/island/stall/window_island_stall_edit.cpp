#include "island/stall/window_island_stall_edit.h"

#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "island/market/offer_row.h"
#include "island/market/stall_answers.h"
#include "island/market/window_island_vendor_search.h"
#include "island/stall/unsent_shelf.h"
#include "island/stall/window_island_stall_goods.h"
#include "island/stall/window_island_stall_words.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {
namespace {

const Stalls& told() { return customer().part<Stalls>(); }

/// 0 before the server has heard of one.
int32 shelfOf(int32 seller) {
  const auto& figures = told().keeping.figures;
  const auto known = std::ranges::find(figures, seller, &ShelfAllocationPacket::arrangeuuid);
  return known == figures.end() ? 0 : known->shelf;
}

/// "Shelf A" is the first one.
std::string shelfName(int32 shelf) {
  return getRString("stall_shelf_charge"_text) + char('A' + shelf - 1);
}

/// While others may come, they may buy.
bool isOpenToGuests() {
  return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_MYINVIT;
}

}  // namespace

Task<bool> WindowIslandStallEdit::InitializeAsync() {
  _shelf = std::max(shelfOf(_seller), 1);
  load();
  watch();
  return UIHierarchyWindow::InitializeAsync();
}

/// The server tells nobody that somebody has bought. What the owner arranges stays as it is.
Task<> WindowIslandStallEdit::watch() {
  constexpr double kBetweenLooks = 5;
  for (;;) {
    co_await seconds(kBetweenLooks, whileAlive());
    if (!_isEditing && co_await RequestOwnStall(whileAlive()) && !_isEditing) load();
  }
}

/// Somebody may have bought meanwhile, or the server may have refused what the player wants.
Task<> WindowIslandStallEdit::refresh() {
  const UntilAnswered block;
  if (!co_await RequestOwnStall(whileAlive())) {
    IslandWords::returnToTitle();
    throw Cancelled();
  }
  load();
}

/// Once an answer has come after all, unless the player is arranging again.
std::function<void()> WindowIslandStallEdit::lookAgain() {
  return [self = Ref(this)] {
    if (self && !self->_isEditing) self->refresh();
  };
}

void WindowIslandStallEdit::load() {
  _draft = StallDraft(told().goods);
  _isEditing = false;
  _place = -1;
  show();
}

void WindowIslandStallEdit::show() {
  struct Place {
    int32 number;
    const ItemUnitPacket* good;
    ItemRef item;
  };
  std::vector<Place> places;
  for (int32 i = 0; i < StallDraft::kPlaces; ++i) {
    const auto* good = _draft.at(StallDraft::indexOf(_shelf, i));
    places.push_back({i, good, good ? MakeItemFromItemPacket(good->item) : nullptr});
  }
  auto columns = offerRow<Place>([](const Place& place) { return place.good->unitprice; },
                                 [this](const Place& place) { return place.number == _place; });
  columns.push_back(column([](const Place& place) { return place.item ? 1.f : 0.f; }));
  _list->show(places, std::move(columns), [this](const Place& place) {
    if (_isEditing) _place = place.number, show();
  });
  _shelfName(shelfName(_shelf));
  _takings(priceText(told().keeping.takings));
  _worth(priceText(worthOf(_draft.shelf(_shelf).itemlist.array)));
  _looking(!_isEditing);
  _editing(_isEditing);
  _canTurnBack(!_isEditing && _shelf > 1);
  _canTurnOn(!_isEditing && _shelf < told().keeping.shelves);
  _canChange(_place >= 0 && featureConfig().isUseStalllMarketDataAndEdit == 1);
  StallDraft without = _draft;
  without.clear(chosenIndex());
  const Packing bag = without.bagAfter(customer().part<ItemBag>().packing());
  _canTakeBack(_draft.at(chosenIndex()) && bag.placesLeft() >= 0);
}

void WindowIslandStallEdit::turn(int32 step) {
  _shelf += step;
  show();
}

Task<bool> WindowIslandStallEdit::saveShelfOfSeller() {
  if (shelfOf(_seller) == _shelf) co_return true;
  const auto isSaved = co_await isAgreed(SendShelfOfSeller({_seller, int16(_shelf)}, whileAlive()),
                                         "stall_edit_shelf"_text, object(), lookAgain());
  co_return isSaved.value_or(false);
}

Task<> WindowIslandStallEdit::collect() {
  if (isStillAsked(PI_VendorMoney)) co_return;
  if (isOpenToGuests()) co_return co_await tell("stall_get_error"_text, object());
  co_await refresh();
  if (told().keeping.takings <= 0) co_return co_await tell("stall_get_money_error"_text, object());
  const auto isDone = co_await isAgreed(RequestTakings(whileAlive()), "stall_take_money"_text,
                                        object(), lookAgain());
  if (!isDone) co_return;
  co_await refresh();
  if (*isDone) co_await tell("stall_collect"_text, object());
}

void WindowIslandStallEdit::changeWords() { CreateWindow<WindowIslandStallWords>({}, object()); }
void WindowIslandStallEdit::searchGoods() { CreateWindow<WindowIslandVendorSearch>({}, object()); }

// ---- Changing what lies there

Task<> WindowIslandStallEdit::beginEditing() {
  if (isOpenToGuests()) co_return co_await tell("stall_edit_error"_text, object());
  co_await refresh();
  _isEditing = co_await saveShelfOfSeller();
  show();
}

Task<> WindowIslandStallEdit::changeGoods() {
  const auto good = co_await askIfWanted<WindowIslandStallGoods>(
      {.Draft = _draft, .Index = chosenIndex()}, object());
  if (good) _draft.put(*good);
  show();
}

void WindowIslandStallEdit::takeBack() {
  _draft.clear(chosenIndex());
  show();
}

Task<> WindowIslandStallEdit::back() {
  if (!_isEditing) {
    co_await saveShelfOfSeller();
    co_return Destory();
  }
  if (_draft.isChanged()) co_await heedSales();
  if (!_isEnding) co_await endEditing();  // else a call has sent it meanwhile
}

/// Somebody may have bought from afar meanwhile. What is gone can't be put back on the shelf.
Task<> WindowIslandStallEdit::heedSales() {
  const UntilAnswered block;
  if (co_await RequestOwnStall(whileAlive())) _draft.heedSales(told().goods);
}

Task<> WindowIslandStallEdit::endEditing() {
  _isEnding = true;
  const AtEnd over([self = Ref(this)] {
    if (self) self->_isEnding = false;
  });
  std::optional<bool> isDone = true;
  if (_draft.isChanged())
    isDone = co_await isAgreed(SendShelf(_draft.shelf(_shelf), whileAlive()),
                               "stall_edit_shelf"_text, object(), lookAgain());
  if (!isDone) co_return load();
  if (!*isDone && !co_await agrees("stall_undo"_text, object())) co_return;
  _isEditing = false;  // what is done or given up isn't sent again, though the link may be lost now
  co_await refresh();
}

void WindowIslandStallEdit::onPause() {
  if (!_isEditing || _isEnding || !_draft.isChanged()) return;
  // It reckons with what lay there before.
  if (const auto choosing = findAny<WindowIslandStallGoods>()) choosing->Destory();
  keep();
}

void WindowIslandStallEdit::onDestroy() {
  if (_isEditing && _draft.isChanged()) keepUnsentShelf(_draft, _shelf);
  UIHierarchyWindow::onDestroy();
}

/// The shelf leaves without a question before: the phone may end the game at any moment. When the
/// server refuses, somebody has bought of it, and it leaves once more without what is gone.
Task<> WindowIslandStallEdit::keep() {
  _isEnding = true;
  const AtEnd over([self = Ref(this)] {
    if (self) self->_isEnding = false;
  });
  const auto answer = co_await answeredInTime(
      SendShelf(_draft.shelf(_shelf), whileAlive()).named("stall_edit_shelf"_text),
      [look = lookAgain()](const auto&) { look(); });
  if (!answer) {
    load();
  } else if ((*answer)->result == 0) {
    co_await refresh();
  } else {
    co_await heedSales();
    co_await endEditing();
  }
  if (!_isEditing) co_await beginEditing();
}

}  // namespace morva
