// The knob of the pad that one walks with, and the two lights that trail behind it.
#pragma once
#include <array>

#include "engine/ui/picture.h"

namespace morva {

/// Hangs on the pad's own element. Points are in units of the canvas, from the pad's middle.
class KeySprite : public Component {
 public:
  /// As far as a finger has dragged it. The knob only leads so far.
  void SetCursorPosition(Vector2 dragged);
  /// Back to the middle.
  void ResetCursorPos() { _target = {}; }
  void DispCursor(bool shown);

  MEMBERS(KeySprite, Component)

 protected:
  void onCreate() override;
  void onStep() override;

 private:
  std::array<Ref<Picture>, 3> _pictures;  // the knob first
  std::array<Vector2, 3> _trail;
  Vector2 _target;
  float _blink = 0;  // milliseconds
};

}  // namespace morva
