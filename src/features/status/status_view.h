// A page of the status menu.
#pragma once
#include "engine/ui/opacity_group.h"

namespace morva {

class StatusView : public Component {
 public:
  /// It comes into sight, with nothing chosen.
  virtual void open() = 0;
  /// True when the way back leads out of a part of it only.
  virtual bool goBack() { return false; }

  MEMBERS(StatusView, Component)
};

}  // namespace morva
