// A picture of food that falls through the menu that it stands in.
#pragma once
#include "engine/task/task.h"
#include "engine/ui/picture.h"

namespace morva {

class FallingFood : public Picture {
 public:
  /// In the colour of its kind. Then it lies there until it is eaten.
  Task<> fall(Vector2 from, Vector2 to, float seconds, Color kind);
  void vanish() { object().setActive(false); }

  MEMBERS(FallingFood, Picture)
};

}  // namespace morva
