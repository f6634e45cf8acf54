// Where an element of the UI stands.
#pragma once
#include <array>

#include "engine/base/callback_list.h"
#include "engine/object/scene_object.h"

namespace morva {

/// A rectangle between two anchors, which are fractions of the parent's. Lengths are units of the
/// canvas, y up. All of it follows at once when something changes; a new one fills its parent.
///
/// In templates, in this order: `size`, `anchor` (words such as "top left", "bottom wide", "tall
/// right", "center", or minX,minY,maxX,maxY; "fill" makes a part's own size void), `pivot`, `pos`,
/// `margin` (left, top, right, bottom; for the sides that stretch).
class UIRect : public Component {
 public:
  Vector2 anchorMin() const { return _anchorMin; }
  Vector2 anchorMax() const { return _anchorMax; }
  /// The point that `position` places, and around which the element turns and grows; a fraction.
  Vector2 pivot() const { return _pivot; }
  /// The pivot's distance from the same point between the anchors.
  Vector2 position() const { return _position; }
  /// What the size has more than the span between the anchors.
  Vector2 sizeOffset() const { return _sizeOffset; }
  void setAnchors(Vector2 min, Vector2 max);
  void setPivot(Vector2 pivot);
  void setPosition(Vector2 position);
  void setSizeOffset(Vector2 offset);

  Vector2 size() const { return _size; }
  void setSize(Vector2 size) { setSizeOffset(_sizeOffset + size - _size); }
  void setWidth(float width) { setSize({width, _size.y}); }
  void setHeight(float height) { setSize({_size.x, height}); }
  /// The lower left and the upper right corner, seen from their anchors.
  Vector2 edgeMin() const { return _position - _sizeOffset * _pivot; }
  Vector2 edgeMax() const { return edgeMin() + _sizeOffset; }
  void setEdges(Vector2 min, Vector2 max);

  /// In its own space, whose origin is the pivot.
  Rect area() const { return {-_size.x * _pivot.x, -_size.y * _pivot.y, _size.x, _size.y}; }
  /// In pixels of the screen, y up: lower left, upper left, upper right, lower right.
  std::array<Vector2, 4> corners() const;
  Vector2 toLocal(Vector2 screen) const;
  Vector2 toScreen(Vector2 local) const;
  bool contains(Vector2 screen) const { return area().contains(toLocal(screen)); }

  /// Told after the size changed.
  CallbackList<>& sizeChanged() { return _sizeChanged; }

  void onCreate() override { update(); }
  void onParentChange() override { update(); }

  MEMBERS(UIRect, Component, _anchorMin, _anchorMax, _pivot, _position, _sizeOffset, _size)

 private:
  void update();
  void updateBelow(SceneObject& object);

  Vector2 _anchorMin, _anchorMax{1, 1}, _pivot{0.5f, 0.5f}, _position, _sizeOffset, _size;
  CallbackList<> _sizeChanged;
};

/// The object's rectangle; it gets one if it has none.
UIRect& rectOf(SceneObject& object);
inline UIRect& rectOf(const Component& component) { return rectOf(component.object()); }

/// "#id" gives the object's rectangle, which it gets if it has none.
template <>
struct ValueType<Ref<UIRect>> {
  static void read(Ref<UIRect>& value, const std::string& text, const TemplateContext& context) {
    if (text.empty() || text[0] != '#') context.fail("expected #id");
    value = rectOf(context.named(text.substr(1)));
  }
  static void copy(const Ref<UIRect>& from, Ref<UIRect>& to, const Copies& copies) {
    to = static_cast<UIRect*>(copies.of(from.get()));
  }
};

}  // namespace morva
