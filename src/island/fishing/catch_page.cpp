// What was caught: it is sold, or goes into the fish box. When that is too full the player decides
// which fish stay and which are sold.
#include <algorithm>

#include "foundation/localized_text.h"
#include "island/fishing/fish.h"
#include "island/fishing/fish_view.h"
#include "island/fishing/menu_island_fishing_game.h"
#include "net/requests/island.h"
#include "state/customer.h"
#include "state/fishing.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

using AllFish = std::vector<Fish>;

Fishing& fishing() { return customer().part<Fishing>(); }

Catch packed(const AllFish& all) {
  Catch caught;
  for (const auto& fish : all) caught.push_back(fish.caught);
  return caught;
}

bool isYes(const ResultPacket& answer) { return answer.result == 0; }
// Nothing in this answer is looked at: that it came counts as a yes.
bool isYes(const ZeroPacket&) { return true; }

// Called by finish() for an answer in time, and handed to tellsIfLate with the same lists for the
// other case. A refusal logs one error and no fish.
template <class Answer>
void logCatch(const Answer& answer, const AllFish& sold, const AllFish& kept) {
  if (!isYes(answer)) return textLog().say(MSG_ERROR, "fishing_catch_refused"_text);
  logFish("fishing_log_sell"_text, sold);
  logFish("fishing_log_sendbox"_text, kept);
  if (!sold.empty()) RequestIslandPoints();
}

/// Both pages end with whether the server did what the player wished. It may take its time.
class CatchEnd : public Component {
 protected:
  MenuIslandFishingGame& menu() const { return *object().findAbove<MenuIslandFishingGame>(); }

  template <class Answer>
  Task<> finish(Settling<Answer> request, AllFish sold, AllFish kept) {
    // Cleared before the wait: FishChoicePage watches the box and would otherwise open the catch
    // page when the box changes meanwhile.
    menu().hasCatch = false;
    const auto answer =
        co_await answeredInTime(std::move(request).tellsIfLate(logCatch<Answer>, sold, kept));
    // Without an answer in time the outcome is unknown, and the menu ends with DONE as after a
    // yes. Only a refusal that came in time gives REFUSED.
    const bool isRefused = answer && !isYes(**answer);
    if (answer && !isRefused) logCatch(**answer, sold, kept);
    menu().end(isRefused ? MenuIslandFishingGame::REFUSED : MenuIslandFishingGame::DONE);
  }
};

class CatchPage : public CatchEnd {
 public:
  void onStart() override {
    _fish = known(menu().caught);
    // known() drops fish whose kind isn't found, so the list can be empty; the lines below need a
    // first fish.
    if (_fish.empty()) return menu().end(MenuIslandFishingGame::DONE);
    const Fish& first = _fish[0];
    _view->show(first.kind->model);
    _name(first.name()), _size(first.size());
    _isRecord(std::ranges::count(fishing().newRecords, first.uuid()) > 0);
  }

  Task<> sell() {
    if (co_await agrees(saleQuestion(_fish), object(), ""))
      co_await finish(RequestCatchSale(whileAlive()), _fish, {});
  }
  Task<> keep() {
    // The catch goes into the box whole or not at all: two fish with one free place open the
    // choice page.
    if (fishing().room() < int32(_fish.size())) co_return menu().openPage("UI_Fishing_Choice");
    co_await finish(RequestCatchIntoBox(menu().caught, whileAlive()), {}, _fish);
  }

  MEMBERS(CatchPage, Component, _view, _name, _size, _isRecord, sell, keep)

 private:
  Ref<FishView> _view;
  UIEvent<std::string> _name, _size;
  UIEvent<bool> _isRecord;
  AllFish _fish;
};

/// Nothing changes before the server agrees. What a late answer to an earlier sale has taken out of
/// the box can't be chosen: then all begins anew.
class FishChoicePage : public CatchEnd {
 public:
  void onStart() override {
    // Copies, so swapping leaves the state alone. At first the whole catch stands for sale and the
    // box is kept.
    _sold = known(menu().caught), _kept = known(fishing().box);
    fishing().box.watchChanges(_listening, [this](const auto&) {
      if (menu().hasCatch) menu().openPage("UI_Fishing_Catch");
    });
    show();
  }

  void swap() {
    // Both sides are settled before anything moves. _chosen has to be in one of the lists, which
    // holds as it comes from a tapped row and goes back to 0 after the swap.
    auto& from = isIn(_sold) ? _sold : _kept;
    auto& to = isIn(_sold) ? _kept : _sold;
    const auto fish = std::ranges::find_if(from, isChosen());
    // Copied first, since erase() makes the iterator invalid.
    to.push_back(*fish);
    from.erase(fish);
    _chosen = 0;
    show();
  }
  Task<> finishChoice() {
    if (!co_await agrees(saleQuestion(_sold), object(), "")) co_return;
    // With A and B in the box and C caught, swapping C and then A leaves A for sale and B and C
    // kept. Only C is landed, as B is in the box already.
    AllFish landed;  // that stay
    for (const auto& fish : known(menu().caught))
      if (std::ranges::count(_kept, fish.uuid(), &Fish::uuid)) landed.push_back(fish);
    co_await finish(RequestFishSale(packed(_sold), packed(landed), whileAlive()), _sold, landed);
  }

  MEMBERS(FishChoicePage, Component, _soldList, _keptList, _space, _swap, _finish, swap,
          finishChoice)

 private:
  std::function<bool(const Fish&)> isChosen() const {
    return [this](const Fish& fish) { return fish.uuid() == _chosen; };
  }
  bool isIn(const AllFish& fish) const { return std::ranges::any_of(fish, isChosen()); }

  void show() {
    // A tap on a row sets _chosen and shows the page again, so that the chosen row and the swap
    // button follow.
    for (const auto& [list, fish] : {std::pair(_soldList, &_sold), std::pair(_keptList, &_kept)})
      list->show(*fish, {column(&Fish::name), column(isChosen()), column(&Fish::size)},
                 [this](const Fish& one) { _chosen = one.uuid(), show(); });
    _space(getRString("fishing_menu_fish_boxinfo"_text, _kept.size(), Fishing::capacity()));
    _swap->SetInteractable(_chosen != 0);
    _swap->SetText(isIn(_sold)   ? "fishing_swap_tobox"_text
                   : isIn(_kept) ? "fishing_swap_tosell"_text
                                 : "fishing_swap_noselect"_text);
    const bool isOver = int32(_kept.size()) > Fishing::capacity();
    _finish->SetText(isOver ? "fishing_swap_box_over"_text : "fishing_swap_return"_text);
    // A box filled exactly to its capacity will do, but at least one fish has to be for sale.
    _finish->SetInteractable(!isOver && !_sold.empty());
  }

  Ref<ListScroll> _soldList, _keptList;
  UIEvent<std::string> _space;
  Ref<ButtonExpansion> _swap, _finish;
  AllFish _sold, _kept;
  int32 _chosen = 0;  // its uuid
};

}  // namespace
}  // namespace morva
