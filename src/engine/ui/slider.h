// A value that a finger sets along a line.
#pragma once
#include "engine/ui/control.h"

namespace morva {

class Slider : public Control, public DragListener {
 public:
  float minimum = 0, maximum = 1, value = 0;
  bool wholeNumbers = false;
  Ref<UIRect> fill;       // reaches from the left end to the value
  Ref<UIRect> handle;     // stands at the value
  UIEvent<float> change;  // by a finger alone

  void setValue(float value);
  float ratio() const { return maximum > minimum ? (value - minimum) / (maximum - minimum) : 0; }

  void onLateStep() override;
  void onPointerDown(const Pointer& pointer) override;
  void onPointerExit(const Pointer&) override {}
  void onDrag(const Pointer& pointer) override { follow(pointer); }

  MEMBERS(Slider, Control, minimum, maximum, value, wholeNumbers, fill, handle, change, setValue)

 private:
  void follow(const Pointer& pointer);
  bool _isMeant = true;  // by the finger: the second of two taps rolls, too, and isn't for a slider
};

}  // namespace morva
