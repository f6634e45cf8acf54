#include "ui/touch_values.h"

#include "engine/input/input.h"
#include "foundation/touch_pointer.h"

namespace morva {

Vector2 DragMoveValueFunction::DragValueNormalized() const {
  const Vector2 value = DragValue();
  const float size = length(value);
  return size > 0.00001f ? value / size : Vector2{};
}

void DragMoveValueFunction::onPointerClick(const Pointer&) {
  if (!IsDragging) _nonDragClickEvent();
}
void DragMoveValueFunction::onDragBegin(const Pointer& pointer) {
  IsDragging = true;
  DragStartPosition = DragCurrentPosition = pointer.position;
  _beginDragEvent();
}
void DragMoveValueFunction::onDrag(const Pointer& pointer) {
  selectObject(object());
  IsDragging = true;
  DragCurrentPosition = pointer.position;
}
void DragMoveValueFunction::onDragEnd(const Pointer& pointer) {
  IsDragging = false;
  DragStartPosition = DragCurrentPosition = pointer.position;
  _endDragEvent();
}

void PinchValueFunctuion::onPointerDown(const Pointer& pointer) {
  const int fingers = input().fingersDown();
  if (fingers == 1) _first = pointer.over, _second = nullptr;
  if (fingers == 2) _second = pointer.over;
  IsPinching = false;
}

void PinchValueFunctuion::onDrag(const Pointer&) {
  selectObject(object());
  if (!_first || _first != _second) return;
  auto& touches = input().touches();
  if (input().fingersDown() != 2 || touches.size() < 2) {
    IsPinching = false;
    return;
  }
  const float distance = length(touches[0].position - touches[1].position);
  if (IsPinching)
    _interval = distance - _initDistance;
  else
    _initDistance = distance, _interval = 0;
  IsPinching = true;
}

void Raycaster::tell(const Touched& touched, int state, const Pointer& pointer) {
  const Vector2 at = pointer.position;
  TouchPointer::setPointAndState(at.x, at.y, TouchPointer::TouchState(state));
  if (auto callback = touched) callback(at);
}

void Raycaster::onPointerDown(const Pointer& pointer) {
  isDrag = true;
  tell(OnTouchDown, TouchPointer::DOWN, pointer);
}
void Raycaster::onPointerMove(const Pointer& pointer) {
  if (isDrag) tell(OnTouchMove, TouchPointer::MOVE, pointer);
}
void Raycaster::onPointerUp(const Pointer& pointer) {
  isDrag = false;
  tell(OnTouchUp, TouchPointer::UP, pointer);
}
void Raycaster::onPointerExit(const Pointer& pointer) {
  isDrag = false;
  tell(OnTouchExit, TouchPointer::NON, pointer);
}

}  // namespace morva
