// The pad under the player's thumb. On a desktop the arrow keys do the same.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/ui/pointer.h"
#include "engine/ui/ui_part.h"

namespace morva {

/// The knob goes to the finger. The player's character walks the way that the finger has gone since
/// it went down, wherever on the pad that was. Other fingers on the pad change nothing.
class PlayerMoveController : public UIPart, public PressListener, public DragListener {
 public:
  /// The player's character stops, though the thumb is still there.
  void OnEndDrag() { _isHeld = false; }

  void onPointerDown(const Pointer& finger) override;
  void onPointerUp(const Pointer& finger) override;
  void onDrag(const Pointer& finger) override;
  void onDragEnd(const Pointer& finger) override { onPointerUp(finger); }

  MEMBERS(PlayerMoveController, UIPart)

 protected:
  void onStart() override;
  void onStep() override;

 private:
  Vector2 fromMiddle(Vector2 screen) const;

  bool _isHeld = false;
  int64 _thumb = 0;
  Vector2 _way;    // of the finger, in pixels
  Vector2 _touch;  // from the pad's middle
};

}  // namespace morva
