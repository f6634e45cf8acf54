/*
 * Whatever moves the content goes through setOffset, which keeps it within its bounds on the axes
 * that may scroll. A drag shifts it at once and adds to _pulled; once a frame onLateStep makes a
 * velocity of that pull, or lets the velocity run down when nobody drags. The same step then
 * updates the bars and reports a new position. A bar works the other way, from the finger to
 * setNormalizedPosition, and knows its view only once onLateStep has shown it.
 */
#include "engine/ui/scroll_view.h"

#include "engine/base/clock.h"
#include "engine/ui/canvas.h"

namespace morva {
namespace {

constexpr float kShortestHandle = 0.08f;  // of the bar, so that a finger can hold it
constexpr float kSlowest = 1;             // units a second; slower is standing

}  // namespace

float ScrollBar::handleLength() const { return std::clamp(_length, kShortestHandle, 1.f); }
float ScrollBar::handleStart() const {
  // Stretches the way of the start, 0 to 1 - _length, over the way that a lengthened handle has
  // left. With a length of 0.02 and a start of 0.49 this gives 0.49 / 0.98 * 0.92 = 0.46, so the
  // handle ends at 0.54 and stands in the middle.
  return _length < 1 ? _start / (1 - _length) * (1 - handleLength()) : 0;
}

void ScrollBar::show(float start, float length) {
  _start = start, _length = length;
  if (!handle) return;
  handle->object().setActive(length < 1);  // when all is seen, there is nothing to hold
  const float from = handleStart(), to = from + handleLength();
  Vector2 min = handle->anchorMin(), max = handle->anchorMax();
  // Anchors count from the bottom, the bar from its top, so both ends are mirrored and change
  // places.
  if (upright())
    min.y = 1 - to, max.y = 1 - from;
  else
    min.x = from, max.x = to;
  if (min != handle->anchorMin() || max != handle->anchorMax()) handle->setAnchors(min, max);
}

float ScrollBar::along(const Pointer& pointer) const {
  auto& rect = rectOf(*this);
  const Rect area = rect.area();
  const Vector2 at = rect.toLocal(pointer.position);
  return upright() ? (area.top() - at.y) / area.height : (at.x - area.x) / area.width;
}

/// Beside the handle, the handle comes to the finger.
void ScrollBar::onPointerDown(const Pointer& pointer) {
  // Keeping the distance to the handle's middle lets a held handle stay where it is instead of
  // jumping under the finger.
  _grip = along(pointer) - handleStart() - handleLength() / 2;
  if (std::abs(_grip) > handleLength() / 2) _grip = 0;
  follow(pointer);
}

void ScrollBar::follow(const Pointer& pointer) {
  if (!_view || _length >= 1) return;
  const float length = handleLength();
  // The reverse of handleStart: a handle of 0.2 whose middle is brought to 0.5 gives (0.5 - 0.1) /
  // 0.8 = 0.5. The divisor is above 0, as a full length has returned before.
  const float part = std::clamp((along(pointer) - _grip - length / 2) / (1 - length), 0.f, 1.f);
  Vector2 position = _view->normalizedPosition();
  if (upright())
    position.y = 1 - part;
  else
    position.x = part;
  _view->setNormalizedPosition(position);
  // Otherwise the next onLateStep would let the content glide on from where the bar has put it.
  _view->velocity = {};
}

Vector2 ScrollView::overflow() const {
  if (!content) return {};
  Vector2 more = content->size() - window().size();
  return {std::max(more.x, 0.f), std::max(more.y, 0.f)};
}

Vector2 ScrollView::offset() const {
  if (!content) return {};
  const Rect inner = content->area(), outer = window().area();
  const Vector3 at = content->object().localPosition();  // the content stands in the window
  return {at.x + inner.x - outer.x, at.y + inner.top() - outer.top()};
}

void ScrollView::setOffset(Vector2 wanted) {
  if (!content) return;
  const Vector2 most = overflow();
  // An axis that doesn't scroll keeps the offset it has. Where the content fits, both limits are 0
  // and it returns to its start.
  wanted = {horizontal ? std::clamp(wanted.x, -most.x, 0.f) : offset().x,
            vertical ? std::clamp(wanted.y, 0.f, most.y) : offset().y};
  content->setPosition(content->position() + wanted - offset());
}

Vector2 ScrollView::normalizedPosition() const {
  const Vector2 most = overflow(), at = offset();
  // An axis without overflow reports its start, which also avoids a division by 0. With 400 units
  // of overflow, an offset of 100 down is 0.75.
  return {most.x > 0 ? -at.x / most.x : 0, most.y > 0 ? 1 - at.y / most.y : 1};
}

void ScrollView::setNormalizedPosition(Vector2 position) {
  const Vector2 most = overflow();
  setOffset({-position.x * most.x, (1 - position.y) * most.y});
}

void ScrollView::onDrag(const Pointer& pointer) {
  auto canvas = canvasOf(object());
  const Vector2 moved = pointer.moved / (canvas ? canvas->scale() : 1);
  _pulled += moved;
  setOffset(offset() + moved);
}

void ScrollView::onLateStep() {
  const float time = clock().frameSeconds();
  if (_dragging || _pulled != Vector2{}) {  // a finger that rests before it leaves gives no speed
    // At 60 frames a second the velocity goes a quarter of the way to this frame's speed, at 15 or
    // fewer all the way. Emptying _pulled here makes each pull count once, even one from a drag
    // that has already ended.
    velocity = lerp(velocity, std::exchange(_pulled, {}) / time, std::min(15 * time, 1.f));
  } else if (velocity != Vector2{}) {
    // The power makes the slowing independent of the frame rate: two half seconds leave as much as
    // a whole one.
    velocity = velocity * std::pow(decelerationRate, time);
    if (length(velocity) < kSlowest) velocity = {};
    setOffset(offset() + velocity * time);
  }
  const Vector2 at = offset(), most = overflow();
  // An overflow is never negative, so the initial -1 lets the first call through.
  if (at == _shownAt && most == _shownOverflow) return;
  setOffset(at);  // the content may have become shorter
  // Compares what was last shown with the offset after the limits; a change of size alone updates
  // the bars but reports no move.
  const bool moved = std::exchange(_shownAt, offset()) != offset();
  _shownOverflow = most;
  auto show = [&](Ref<ScrollBar>& bar, float start, float seen, float whole) {
    if (!bar) return;
    bar->_view = this;
    const bool isAllSeen = whole <= seen;
    bar->show(isAllSeen ? 0 : start / whole, isAllSeen ? 1 : seen / whole);
  };
  if (content) {
    show(horizontalBar, -_shownAt.x, window().size().x, content->size().x);
    show(verticalBar, _shownAt.y, window().size().y, content->size().y);
  }
  if (moved) change(normalizedPosition());
}

}  // namespace morva
