// Shows how many frames a second there are.
#pragma once
#include "engine/object/event.h"

namespace morva {

class FPSDisplay : public Component {
 protected:
  void onStep() override;

 private:
  UIEvent<std::string> shown;  // four times a second
  int32 _frames = 0;
  double _last = 0;  // real time
  MEMBERS(FPSDisplay, Component, shown)
};

}  // namespace morva
