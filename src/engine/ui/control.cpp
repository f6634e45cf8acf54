/*
 * Decides whether a control can be used, and tints its graphic to show that or a press.
 */
#include "engine/ui/control.h"

#include "engine/ui/opacity_group.h"

namespace morva {

bool Control::usable() const {
  if (!interactable) return false;
  // Begins at the control itself, so a group on its own object counts too.
  for (auto* at = &object(); at; at = at->parent())
    if (auto* group = partOf<OpacityGroup>(*at); group && !group->interactable) return false;
  return true;
}

void Control::onCreate() {
  if (!graphic) graphic = sibling<Graphic>();
}

void Control::showState() {
  if (!graphic) return;
  graphic->tint = !usable() ? *disabledTint : _pressed ? *pressedTint : Color{};
}

void Control::onPointerDown(const Pointer&) {
  if (!usable()) return;
  _pressed = true;
  selectObject(object());
}

}  // namespace morva
