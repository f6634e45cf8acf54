// A fish has bitten, and the player has to strike at the right moment.
#include "island/fishing/menu_island_fishing_game.h"
#include "island/fishing/steps.h"
#include "island/fishing/trials.h"
#include "island/fishing/window_fishing_help.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

class BitePage : public Component {
 public:
  void onStart() override {
    _bite.emplace(menu().odds);
    FishingTrials::tell(menu().odds);
    const float length = rectOf(*_gauge).size().x;
    // zone() leaves out the mark's width, so the picture turns red as soon as the mark's edge
    // touches the zone.
    rectOf(*_zone).setWidth(length * _bite->zone());
    rectOf(*_mark).setWidth(length * Bite::kMark);
    show();
  }

  void onStep() override {
    const bool isStill = _readsHelp || menu().isStill();
    // The steps are taken from _steps even while the help is open, but then none of them moves the
    // mark.
    for (int32 steps = _steps.take(); steps > 0 && !isStill; --steps) _bite->step();
    show();
    if (_bite->isLost()) menu().end(false);
    // A lost bite has its mark at an end of the gauge, outside the widest zone, so this can't end
    // the page a second time.
    if (FishingTrials::goesByItself() && _bite->isHit()) strike();
  }

  void strike() {
    // With the mark at 0, before it sets off or just as it turns there, a strike is ignored.
    if (_bite->mark() > 0) menu().end(_bite->isHit());
  }

  Task<> help() {
    _readsHelp = true;
    co_await showUntilClosed<WindowFishingHelp>({}, object());
    _readsHelp = false;
  }
  void leave() { menu().leave(); }

  MEMBERS(BitePage, Component, _gauge, _zone, _mark, strike, help, leave)

 private:
  MenuIslandFishingGame& menu() const { return *object().findAbove<MenuIslandFishingGame>(); }

  void show() {
    constexpr Color kInside{1, 0, 0, 1}, kOutside{1, 1, 1, 1};
    const float at = (_bite->mark() - .5f) * rectOf(*_gauge).size().x;
    rectOf(*_mark).setPosition({at, 0});
    _zone->color = _bite->isInZone() ? kInside : kOutside;
  }

  Ref<Graphic> _gauge, _zone, _mark;
  std::optional<Bite> _bite;
  Steps _steps;
  bool _readsHelp = false;
};

}  // namespace
}  // namespace morva
