/*
 * Queues the names of found items and shows them as banners that slide through and destroy
 * themselves. The manager only spaces out their beginnings; each banner runs on its own clock.
 */
#include "presentation/screen/rare_item_banner.h"

#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "engine/ui/opacity_group.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

const auto placedRareTelopManager = inScenes<RareTelopManager>("Game", "Island", "EffectStage");

constexpr float kComes = .35f, kStays = 2.6f, kGoes = .35f;  // seconds

/// Glides in, stays, glides on.
class RareTelop : public Component {
 public:
  void say(const std::string& item) {
    _name->text = getRString("format_rare_telop_manager_get_rare_item") + " " + item;
  }
  MEMBERS(RareTelop, Component, _name, _strips)

 protected:
  void onStep() override {
    _time += clock().frameSeconds();
    const float comes = std::min(_time / kComes, 1.f);
    const float goes = std::max(_time - kComes - kStays, 0.f) / kGoes;
    // Falls from 1 to 0 while it comes, rests at 0, then runs to -1: from 500 units on one side to
    // 500 on the other, slowest near the middle.
    const float away = (1 - comes) * (1 - comes) - goes * goes;
    for (auto& strip : _strips) {
      strip->alpha = std::clamp(std::min(comes, 1 - goes), 0.f, 1.f);
      rectOf(*strip).setPosition({away * 500, rectOf(*strip).position().y});
    }
    if (goes >= 1) destroy(Ref<SceneObject>(object()));
  }

 private:
  Ref<Label> _name;
  std::vector<Ref<OpacityGroup>> _strips;
  float _time = 0;
};

}  // namespace

void RareTelopManager::AddItem(std::string itemName) {
  // A name that comes while something is waiting is dropped, not put off.
  if (!customer().part<ItemBag>().isAnyWaiting()) _names.push_back(std::move(itemName));
}

void RareTelopManager::onStep() {
  // Runs down with an empty queue too, so a later find needn't wait.
  _pause = std::max(_pause - clock().frameSeconds(), 0.f);
  if (_names.empty() || _pause > 0) return;
  auto banner = UIResourcesLoader::create("UI_RareTelop");
  banner->setParent(&object());
  banner->findBelow<RareTelop>()->say(_names.front());
  _names.pop_front();
  // A banner lasts 3.3 seconds and the next begins after 2.95.
  _pause = kComes + kStays;  // the next one comes while this one goes
}

}  // namespace morva
