#include "engine/ui/toggle.h"

namespace morva {

bool ToggleGroup::anyOn() const {
  return std::ranges::any_of(_toggles, [](auto& toggle) { return toggle && toggle->on; });
}

void Toggle::onCreate() {
  Control::onCreate();
  if (group) group->_toggles.push_back(this);
}
void Toggle::onDestroy() {
  if (group) std::erase(group->_toggles, Ref<Toggle>());
}

void Toggle::onLateStep() {
  Control::onLateStep();
  if (mark) mark->setEnabled(on);
}

void Toggle::onPointerClick(const Pointer&) {
  if (!usable()) return;
  if (on && group && !group->allowNone) return;
  setOn(!on);
}

void Toggle::setOnSilently(bool value) {
  on = value;
  if (!on || !group) return;
  for (auto& other : group->_toggles)
    if (other && other != Ref<Toggle>(this)) other->on = false;
}

void Toggle::setOn(bool value) {
  if (on == value) return;
  on = value;
  if (group) {
    if (on)
      for (auto& other : std::vector(group->_toggles))
        if (other && other->on && other != Ref<Toggle>(this)) {
          other->on = false;
          other->change(false);
        }
    if (!group->anyOn()) group->allOff();
  }
  change(on);
}

}  // namespace morva
