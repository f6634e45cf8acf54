// The pad under the player's thumb. On a desktop the arrow keys do the same.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/ui/pointer.h"
#include "engine/ui/ui_part.h"

namespace morva {

/// Covers the whole pad. The farther the thumb is from where it went down, up to the pad's half,
/// the farther the knob is.
class PlayerMoveController : public UIPart, public DragListener {
 public:
  Ref<SceneObject> knob;
  /// The player's character stops, though the thumb is still there.
  void OnEndDrag() { _drag = {}; }

  void onDrag(const Pointer& finger) override;
  void onDragEnd(const Pointer&) override { OnEndDrag(); }

  MEMBERS(PlayerMoveController, UIPart, knob)

 protected:
  void onStart() override;
  void onStep() override;

 private:
  Vector2 _drag;  // 1 is the pad's rim
  Subscriptions _listening;
};

}  // namespace morva
