// Where a menu lets the message log stand.
#pragma once
#include "engine/object/component.h"

namespace morva {

/// The log takes this place in its menu as long as its lines fit in, else its own at the lower end.
class TextLogPlace : public Component {
  MEMBERS(TextLogPlace, Component)
};

}  // namespace morva
