// Base of all components that cameras see.
#pragma once
#include "engine/draw/draw_list.h"
#include "engine/object/component.h"

namespace morva {

class Drawable : public Component {
 public:
  /// Adds what there is to see. Called for each camera that sees the object's layer; what is added
  /// must stay until the picture is drawn.
  virtual void draw(DrawList& list) = 0;

  MEMBERS(Drawable, Component)
};

}  // namespace morva
