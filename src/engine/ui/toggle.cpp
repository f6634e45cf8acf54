/*
 * Switches toggles and keeps a group to one choice. The group stores no list but searches for its
 * toggles at each call; setOn() tells the listeners, while setOnSilently() changes the same fields
 * without a word.
 */
#include "engine/ui/toggle.h"

#include "engine/object/world.h"

namespace morva {

std::vector<Ref<Toggle>> ToggleGroup::toggles() const {
  auto all = findAll<Toggle>(true);
  std::erase_if(all, [this](auto& toggle) { return toggle->group.get() != this; });
  return all;
}

Ref<Toggle> ToggleGroup::on() const {
  for (auto& toggle : toggles())
    if (toggle->on) return toggle;
  return nullptr;
}

void ToggleGroup::switchOff() {
  for (auto& toggle : toggles())
    if (toggle) toggle->setOn(false);
}

void Toggle::showState() {
  Control::showState();
  if (mark) mark->setEnabled(on);
}

void Toggle::onPointerClick(const Pointer&) {
  if (!usable()) return;
  // Binds clicks alone; setOn(false) and switchOff() can still leave the group with none.
  if (on && group && !group->allowNone) return;
  setOn(!on);
}

void Toggle::setOnSilently(bool value) {
  on = value;
  if (!on || !group) return;
  for (auto& other : group->toggles())
    if (other != Ref<Toggle>(this)) other->on = false;
}

void Toggle::setOn(bool value) {
  if (on == value) return;
  on = value;
  if (group) {
    if (on)
      for (auto& other : group->toggles())
        if (other && other->on && other != Ref<Toggle>(this)) {
          // The toggle that goes off tells its listeners before the one that comes on.
          other->on = false;
          other->change(false);
        }
    if (!group->on()) group->allOff();
  }
  change(on);
}

}  // namespace morva
