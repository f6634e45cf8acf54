// The fish in the box: how each looks, and what it is sold for.
#include "foundation/localized_text.h"
#include "island/fishing/fish.h"
#include "island/fishing/fish_view.h"
#include "net/deed.h"
#include "net/requests/fishing.h"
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

// The watcher on the box and each choice both end in show(), which rebuilds the list, the texts
// and the button from the box and _chosen.
class FishBoxPage : public Component {
 public:
  void onStart() override {
    customer().part<Fishing>().box.watch(_listening, [this](const auto&) { show(); });
  }
  Task<> sell();

  MEMBERS(FishBoxPage, Component, _list, _view, _comment, _space, _sell, sell)

 private:
  void show();
  void choose(const Fish& fish);

  Ref<ListScroll> _list;
  Ref<FishView> _view;
  UIEvent<std::string> _comment, _space;
  Ref<ButtonExpansion> _sell;
  // A copy, matched by uuid, so it stays valid when the list is rebuilt from a newer box.
  std::optional<Fish> _chosen;
};

void FishBoxPage::show() {
  const auto& box = customer().part<Fishing>().box.value();
  const auto fish = known(box);
  const auto isChosen = [this](const Fish& one) {
    return _chosen && one.uuid() == _chosen->uuid();
  };
  // A choice that has left the box is dropped before the button is set below, so that sell() can't
  // be reached without a fish to sell.
  if (std::ranges::none_of(fish, isChosen)) _chosen.reset(), _view->show({});
  _list->show(fish, {column(&Fish::name), column(isChosen), column(&Fish::size)},
              bind(this, &FishBoxPage::choose));
  // Counts the whole box, also the fish that known() leaves out of the list.
  _space(getRString("fishing_menu_fish_boxinfo"_text, box.size(), Fishing::capacity()));
  _comment(_chosen ? fishComment(*_chosen->kind) : fishHint("fish_select_empty"_text));
  _sell->SetInteractable(_chosen.has_value());
}

void FishBoxPage::choose(const Fish& fish) {
  _chosen = fish;
  _view->show(fish.kind->model);
  show();
}

Task<> FishBoxPage::sell() {
  // Copied before the first wait: show() may reset _chosen while the question is open, and the
  // request and the log must mean the same fish.
  const std::vector sold{*_chosen};
  if (isStillAsked(PI_Graft_FishingMenuSell) || !co_await agrees(saleQuestion(sold), object(), ""))
    co_return;
  // It captures nothing and is handed the fish, so that it can serve a late answer as well as one
  // in time.
  const auto logSale = [](const ResultPacket& answer, const std::vector<Fish>& fish) {
    if (answer.result != 0) return textLog().say(MSG_ERROR, "fishing_sale_failed"_text);
    logFish("fishing_log_sell"_text, fish);
    RequestIslandPoints();
  };
  const auto answer = co_await answeredInTime(
      RequestFishSale(sold[0].caught, whileAlive()).tellsIfLate(logSale, sold));
  if (!answer) co_return;
  if ((*answer)->result == 0) co_return logSale(**answer, sold);
  co_await tell("fishing_sale_failed"_text, object());
}

}  // namespace
}  // namespace morva
