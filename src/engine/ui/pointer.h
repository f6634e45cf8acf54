// What fingers do to elements of the UI.
#pragma once
#include "engine/object/scene_object.h"

namespace morva {

/// One finger. Lengths are pixels of the screen, y up.
struct Pointer {
  int64 finger = 0;
  Vector2 position, start;
  Vector2 moved;          // since the last frame
  Ref<SceneObject> over;  // the topmost element under the finger
};

// Components that listen derive from one of these, or from both. An event goes to the nearest
// object, from the touched element upwards, that has listeners, and there to all of them. Whoever a
// finger went down on keeps it until it is lifted.

class PressListener {
 public:
  virtual ~PressListener() = default;
  virtual void onPointerDown(const Pointer&) {}
  virtual void onPointerMove(const Pointer&) {}
  /// Lifted, or taken over by somebody who is being dragged.
  virtual void onPointerUp(const Pointer&) {}
  virtual void onPointerExit(const Pointer&) {}
  /// Lifted where it went down, and not taken over; comes after the up.
  virtual void onPointerClick(const Pointer&) {}
};

class DragListener {
 public:
  virtual ~DragListener() = default;
  /// A finger went down that may come to drag.
  virtual void onTouch(const Pointer&) {}
  virtual void onDragBegin(const Pointer&) {}
  virtual void onDrag(const Pointer&) {}
  virtual void onDragEnd(const Pointer&) {}
};

/// Tells the listeners what the fingers did. The frame loop calls it once a frame.
void handlePointers();

/// Seconds within which a second tap may still be meant for what the first one met.
constexpr double kSecondTap = .3;

/// The second of two quick taps isn't for what has come up under the finger since the first: it
/// clicks nothing there, though a finger that stays may hold or drag it. Whoever goes back through
/// several menus, or on through the pages of a talk, means each of them: what bears the same name,
/// or has it for a tag, is clicked.
bool isTooSoon(Vector2 position);

/// What the player chose last: a field that is being edited, a pressed button. A touch somewhere
/// else chooses something else, or nothing.
Ref<SceneObject> selectedObject();
void selectObject(Ref<SceneObject> object);

}  // namespace morva
