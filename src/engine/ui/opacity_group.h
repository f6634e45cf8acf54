// Fades an element with all below it, and takes it out of touch.
#pragma once
#include "engine/ui/ui_part.h"

namespace morva {

/// The three don't depend on each other: what is invisible can still be touched.
class OpacityGroup : public UIPart {
 public:
  Visible<float> alpha{this, 1};  // multiplied with the groups around it
  /// Whether touches hit what is in it.
  bool touchable = true;
  /// Whether its controls react; when not, they show it.
  Visible<bool> interactable{this, true};

  void setAlpha(float value) { alpha = value; }
  void setTouchable(bool value) { touchable = value; }
  void setInteractable(bool value) { interactable = value; }
  /// Visible and touchable, or neither.
  void show(bool shown) { alpha = shown ? 1 : 0, touchable = shown; }

  MEMBERS(OpacityGroup, UIPart, alpha, touchable, interactable, setAlpha, setTouchable,
          setInteractable, show)
};

/// Cuts off what lies outside of its rectangle.
class ClipMask : public UIPart {
  MEMBERS(ClipMask, UIPart)
};

}  // namespace morva
