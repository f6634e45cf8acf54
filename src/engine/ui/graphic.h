// What can be seen of the UI, and touched.
#pragma once
#include "engine/draw/quad_batch.h"
#include "engine/ui/ui_part.h"
#include "engine/ui/ui_rect.h"

namespace morva {

/// Where an element is being painted.
struct Painter {
  QuadBatch& batch;
  Transform2 place;  // from the element's space to the screen
  float opacity;
  float pixels;  // of one unit of the canvas

  Color faded(Color color) const { return color.withAlpha(color.a * opacity); }
};

/// Base of pictures and texts.
class Graphic : public UIPart {
 public:
  Visible<Color> color{this};
  /// Whether touches hit it; then they reach nothing behind it.
  bool touchable = true;
  bool overflows = false;  // it may paint beyond its rectangle

  /// Multiplied with the colour: how its control says that it is pressed or can't be.
  Visible<Color> tint{this};
  Color shownColor() const { return *color * *tint; }

  virtual void paint(const Painter& painter) = 0;

  void setColor(Color value) { color = value; }
  void setAlpha(float alpha) { color = color->withAlpha(alpha); }
  void setTouchable(bool value) { touchable = value; }
  UIRect& rect() const { return rectOf(object()); }

  MEMBERS(Graphic, UIPart, color, touchable, setColor, setAlpha, setTouchable)
};

}  // namespace morva
