/*
 * A finger's place along the rectangle becomes a value between the limits, and onLateStep moves
 * fill and handle to wherever the value stands, whoever set it.
 */
#include "engine/ui/slider.h"

namespace morva {

void Slider::setValue(float wanted) {
  if (wholeNumbers) wanted = std::round(wanted);
  // If the maximum lies below the minimum, the minimum wins.
  value = std::max(minimum, std::min(wanted, maximum));
}

void Slider::onLateStep() {
  const float at = ratio();
  if (fill && fill->anchorMax().x != at) fill->setAnchors({0, fill->anchorMin().y}, {at, 1});
  if (handle && handle->anchorMax().x != at)
    handle->setAnchors({at, handle->anchorMin().y}, {at, handle->anchorMax().y});
}

void Slider::onPointerDown(const Pointer& pointer) {
  Control::onPointerDown(pointer);
  // Decided once for the whole touch, since onDrag passes through the same test in follow.
  _isMeant = !isTooSoon(pointer.position);
  follow(pointer);
}

void Slider::follow(const Pointer& pointer) {
  if (!usable() || !_isMeant) return;
  auto& rect = rectOf(*this);
  const Rect area = rect.area();
  if (area.width <= 0) return;
  const float before = value;
  float part = (rect.toLocal(pointer.position).x - area.x) / area.width;
  setValue(minimum + std::clamp(part, 0.f, 1.f) * (maximum - minimum));
  // Rounding and limits can leave the value as it was, and then nobody is told.
  if (value != before) change(value);
}

}  // namespace morva
