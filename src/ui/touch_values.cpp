/*
 * Turns pointer callbacks into state that views poll and events that they bind. Drags and pinches
 * keep a start and a current measure, and their value is the difference, so a new start brings it
 * back to zero. The raycaster passes touches on to `TouchPointer` and its own callbacks, and notes
 * meanwhile whether they can still be a tap.
 */
#include "ui/touch_values.h"

#include "engine/app/application.h"
#include "engine/input/input.h"
#include "foundation/touch_pointer.h"

namespace morva {

Vector2 DragMoveValueFunction::DragValueNormalized() const {
  const Vector2 value = DragValue();
  const float size = length(value);
  // So short a way has no useful direction, and a length of zero can't be divided by. A way of (3,
  // 4) gives (.6, .8).
  return size > 0.00001f ? value / size : Vector2{};
}

void DragMoveValueFunction::onPointerDown(const Pointer& pointer) {
  // Another finger moves the start to the current position: after a way from 100 to 160 the value
  // is 0 again, and the drag goes on from 160.
  if (!isDraggedBy(pointer)) ResetDraggingValue();
  _pressEvent(true);
}
void DragMoveValueFunction::onPointerUp(const Pointer& pointer) {
  if (!isDraggedBy(pointer)) ResetDraggingValue();
  _pressEvent(false);
}
void DragMoveValueFunction::onPointerClick(const Pointer&) {
  if (!IsDragging) _nonDragClickEvent();
}
void DragMoveValueFunction::onDragBegin(const Pointer& pointer) {
  if (IsDragging) return;
  IsDragging = true;
  _finger = pointer.finger;
  DragStartPosition = DragCurrentPosition = pointer.position;
  _beginDragEvent();
}
void DragMoveValueFunction::onDrag(const Pointer& pointer) {
  selectObject(object());
  // Once the first finger's drag has ended, another one that still drags takes over here, from
  // where it is now.
  if (!IsDragging) onDragBegin(pointer);
  if (isDraggedBy(pointer)) DragCurrentPosition = pointer.position;
}
void DragMoveValueFunction::onDragEnd(const Pointer& pointer) {
  if (!isDraggedBy(pointer)) return;
  IsDragging = false;
  DragStartPosition = DragCurrentPosition = pointer.position;
  _endDragEvent();
}

void PinchValueFunctuion::onPointerDown(const Pointer& pointer) {
  _fingers.push_back({pointer.finger, pointer.over});
  IsPinching = false;
}
void PinchValueFunctuion::onPointerUp(const Pointer& pointer) {
  std::erase_if(_fingers, [&](const Finger& finger) { return finger.id == pointer.finger; });
  IsPinching = false;
}

void PinchValueFunctuion::onDrag(const Pointer&) {
  selectObject(object());
  if (_fingers.size() != 2 || input().fingersDown() != 2 || _fingers[0].over != _fingers[1].over) {
    IsPinching = false;
    return;
  }
  auto at = [](const Finger& finger) {
    return std::ranges::find(input().touches(), finger.id, &Touch::finger)->position;
  };
  const float distance = length(at(_fingers[0]) - at(_fingers[1]));
  // The first drag after a finger came or went sets the base: 200 then and 260 later gives 60,
  // while 150 gives -50.
  if (!IsPinching) _initDistance = distance;
  _interval = distance - _initDistance;
  IsPinching = true;
}

void Raycaster::tell(const Touched& touched, int state, const Pointer& pointer) {
  const Vector2 at = pointer.position;
  TouchPointer::setPointAndState(at.x, at.y, TouchPointer::TouchState(state));
  // A copy is called, so the callback may be replaced while it runs.
  if (auto callback = touched) callback(at);
}

void Raycaster::onPointerDown(const Pointer& pointer) {
  isDrag = _isTap = true;
  _last = pointer.finger;
  _othersWay = {};
  tell(OnTouchDown, TouchPointer::DOWN, pointer);
}
void Raycaster::onPointerMove(const Pointer& pointer) {
  constexpr float kFingertip = .02f;  // rolls so far in a tap: a part of the screen's height
  const bool isLast = pointer.finger == _last;
  if (!isLast) _othersWay += pointer.moved;
  // The last finger counts by its distance from where it started, the others by the sum of their
  // moves. On a screen 1000 high, 20 ends the tap.
  const float way = length(isLast ? pointer.position - pointer.start : _othersWay);
  if (way >= kFingertip * application().screenSize().y) _isTap = false;
  if (isDrag) tell(OnTouchMove, TouchPointer::MOVE, pointer);
}
void Raycaster::onPointerUp(const Pointer& pointer) {
  isDrag = false;
  if (pointer.finger != _last) _isTap = false;
  tell(OnTouchUp, TouchPointer::UP, pointer);
}
void Raycaster::onPointerExit(const Pointer& pointer) {
  isDrag = false;
  tell(OnTouchExit, TouchPointer::NON, pointer);
}
void Raycaster::onPointerClick(const Pointer& pointer) {
  if (_isTap && OnTap) OnTap(pointer.position);
}

}  // namespace morva
