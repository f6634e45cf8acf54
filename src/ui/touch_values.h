// What fingers do on an element, as values that views read in each frame.
#pragma once
#include "engine/object/event.h"
#include "engine/ui/pointer.h"

namespace morva {

/// One finger's way. When another one comes or goes meanwhile, it begins anew.
class DragMoveValueFunction : public Component, public PressListener, public DragListener {
 public:
  bool IsDragging = false;
  Vector2 DragStartPosition, DragCurrentPosition;
  UIEvent<> _beginDragEvent, _endDragEvent, _nonDragClickEvent;
  UIEvent<bool> _pressEvent;

  /// From the start, or from the last reset; nothing while nobody drags.
  Vector2 DragValue() const {
    return IsDragging ? DragCurrentPosition - DragStartPosition : Vector2{};
  }
  Vector2 DragValueNormalized() const;
  void ResetDraggingValue() { DragStartPosition = DragCurrentPosition; }

  void onPointerDown(const Pointer& pointer) override;
  void onPointerUp(const Pointer& pointer) override;
  void onPointerClick(const Pointer&) override;
  void onDragBegin(const Pointer& pointer) override;
  void onDrag(const Pointer& pointer) override;
  void onDragEnd(const Pointer& pointer) override;

  MEMBERS(DragMoveValueFunction, Component, _beginDragEvent, _endDragEvent, _nonDragClickEvent,
          _pressEvent)

 private:
  bool isDraggedBy(const Pointer& pointer) const { return IsDragging && pointer.finger == _finger; }
  int64 _finger = 0;
};

/// How much farther apart two fingers are than when they began. Both have to go down on the same
/// element.
class PinchValueFunctuion : public Component, public PressListener, public DragListener {
 public:
  bool IsPinching = false;
  float PinchValue() const { return IsPinching ? _interval : 0; }

  void onDisable() override { _fingers.clear(), IsPinching = false; }
  void onPointerDown(const Pointer& pointer) override;
  void onPointerUp(const Pointer& pointer) override;
  void onDragBegin(const Pointer&) override { IsPinching = false; }
  void onDrag(const Pointer& pointer) override;

  MEMBERS(PinchValueFunctuion, Component)

 private:
  struct Finger {
    int64 id;
    Ref<SceneObject> over;  // when it went down
  };
  std::vector<Finger> _fingers;  // that went down here and are still down
  float _interval = 0, _initDistance = 0;
};

/// Tells what happens on the game's world, which lies behind all menus.
class Raycaster : public Component, public PressListener {
 public:
  using Touched = std::function<void(Vector2)>;
  Touched OnTouchDown, OnTouchUp, OnTouchMove, OnTouchExit;
  /// A finger went down and up in one place, and nobody turned or zoomed the view meanwhile. Others
  /// may rest there: a palm, say.
  Touched OnTap;

  void onPointerDown(const Pointer& pointer) override;
  void onPointerMove(const Pointer& pointer) override;
  void onPointerUp(const Pointer& pointer) override;
  void onPointerExit(const Pointer& pointer) override;
  void onPointerClick(const Pointer& pointer) override;

  MEMBERS(Raycaster, Component)

 private:
  void tell(const Touched& touched, int state, const Pointer& pointer);
  bool isDrag = false;
  int64 _last = 0;      // the finger that came last
  bool _isTap = false;  // of it, so far
  Vector2 _othersWay;   // since it came
};

}  // namespace morva
