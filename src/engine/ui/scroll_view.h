// A window onto something larger that a finger moves.
#pragma once
#include "engine/object/event.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"

namespace morva {

class ScrollView;

/// Shows which part of a scroll view's content is seen, and moves it.
class ScrollBar : public UIPart, public PressListener, public DragListener {
 public:
  Ref<UIRect> handle;

  /// Where the seen part begins, and how long it is; both from 0 to 1, seen from the start.
  void show(float start, float length);

  void onPointerDown(const Pointer& pointer) override;
  void onDrag(const Pointer& pointer) override { follow(pointer); }

  MEMBERS(ScrollBar, UIPart, handle)

 private:
  friend class ScrollView;
  bool upright() const { return rectOf(*this).size().y > rectOf(*this).size().x; }
  // Parts of the bar, from its start.
  float handleLength() const;
  float handleStart() const;
  float along(const Pointer& pointer) const;
  void follow(const Pointer& pointer);

  Ref<ScrollView> _view;
  float _start = 0, _length = 1;
  float _grip = 0;  // from the handle's middle to the finger that holds it
};

/// Its content never leaves a gap. Content that stands at its start begins at the upper left.
class ScrollView : public UIPart, public DragListener {
 public:
  Ref<UIRect> content;
  Ref<UIRect> viewport;  // none: its own rectangle
  Ref<ScrollBar> horizontalBar, verticalBar;
  bool horizontal = false, vertical = true;
  /// The part of the velocity that is left after a second.
  float decelerationRate = 0.135f;
  Vector2 velocity;         // of the content, in units a second
  UIEvent<Vector2> change;  // the normalised position, whoever moved it

  /// From 0 to 1 on each axis; vertically 1 is the top.
  Vector2 normalizedPosition() const;
  void setNormalizedPosition(Vector2 position);
  UIRect& window() const { return viewport ? *viewport : rectOf(*this); }
  /// How much longer than the window the content is; 0 when it fits.
  Vector2 overflow() const;

  void onLateStep() override;
  void onTouch(const Pointer&) override { velocity = {}; }
  void onDragBegin(const Pointer&) override { _dragging = true; }
  void onDrag(const Pointer& pointer) override;
  void onDragEnd(const Pointer&) override { _dragging = false; }

  MEMBERS(ScrollView, UIPart, content, viewport, horizontalBar, verticalBar, horizontal, vertical,
          decelerationRate, velocity, change)

 private:
  /// The distance of the content's upper left corner from the window's: x at most 0, y at least 0.
  Vector2 offset() const;
  void setOffset(Vector2 offset);

  bool _dragging = false;
  Vector2 _pulled;                           // by the finger in this frame
  Vector2 _shownAt, _shownOverflow{-1, -1};  // nothing yet
};

}  // namespace morva
