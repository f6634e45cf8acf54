/*
 * Computes rectangles from anchors, pivot, position and size offset, and reads these from
 * templates. The setters store a value and call update(), which derives the size and the local
 * position from the nearest rectangle above, then goes down through the children if the size
 * changed. The template readers build on each other: a size resets the anchors, anchor words set
 * the pivot, and a margin starts from the edges that result.
 */
#include "engine/ui/ui_rect.h"

#include <sstream>

#include "engine/object/template.h"

namespace morva {

void UIRect::setAnchors(Vector2 min, Vector2 max) {
  _anchorMin = min, _anchorMax = max;
  update();
}
void UIRect::setPivot(Vector2 pivot) {
  if (_pivot == pivot) return;
  _pivot = pivot;
  object().change();
  update();
  // The children's places count from this pivot, but update() stops before them when the size
  // stays the same.
  updateBelow(object());
}
void UIRect::setPosition(Vector2 position) {
  if (_position == position) return;
  _position = position;
  update();
}
void UIRect::setSizeOffset(Vector2 offset) {
  if (_sizeOffset == offset) return;
  _sizeOffset = offset;
  update();
}
void UIRect::setEdges(Vector2 min, Vector2 max) {
  _sizeOffset = max - min;
  // The reverse of edgeMin(): edges 10 and 110 with a pivot of 0.5 give an offset of 100 and a
  // position of 60.
  _position = min + _sizeOffset * _pivot;
  update();
}

void UIRect::update() {
  Vector2 size = _sizeOffset, place = _position;
  if (auto* parent = object().parent())
    if (auto* around = parent->findAbove<UIRect>().get()) {
      Vector2 span = _anchorMax - _anchorMin;
      size += span * around->_size;
      // Counts from the parent's pivot, the origin of its space. In a parent 400 wide with its
      // pivot at 0.5, anchors at 1 and a position of -30 give -30 + 0.5 * 400 = 170.
      place += (_anchorMin + span * _pivot - around->_pivot) * around->_size;
    }
  object().setLocalPosition({place.x, place.y, object().localPosition().z});
  if (size == _size) return;
  // Has to be stored before the children update, as they read it; listeners come last, when the
  // rectangles below have followed.
  _size = size;
  object().change();
  updateBelow(object());
  _sizeChanged();
}

/// An object without a rectangle stands for its parent's.
void UIRect::updateBelow(SceneObject& object) {
  // The children are asked for anew at each step, because listeners to sizeChanged run inside this
  // loop.
  for (size_t i = 0; i < object.children().size(); ++i) {
    SceneObject& child = *object.children()[i];
    if (auto* rect = child.find<UIRect>().get())
      rect->update();
    else
      updateBelow(child);
  }
}

std::array<Vector2, 4> UIRect::corners() const {
  Rect r = area();
  return {toScreen({r.x, r.y}), toScreen({r.x, r.top()}), toScreen({r.right(), r.top()}),
          toScreen({r.right(), r.y})};
}
Vector2 UIRect::toLocal(Vector2 screen) const {
  Vector3 local = object().worldMatrix().inverse().point({screen.x, screen.y, 0});
  return {local.x, local.y};
}
Vector2 UIRect::toScreen(Vector2 local) const {
  Vector3 screen = object().worldMatrix().point({local.x, local.y, 0});
  return {screen.x, screen.y};
}

UIRect& rectOf(SceneObject& object) {
  auto* rect = object.find<UIRect>().get();
  return rect ? *rect : object.add<UIRect>();
}

namespace {

struct AnchorWord {
  std::string_view word;
  int axes;  // 1 is x, 2 is y
  float min, max;
};
constexpr AnchorWord kAnchorWords[] = {
    {"left", 1, 0, 0}, {"right", 1, 1, 1}, {"wide", 1, 0, 1},         {"bottom", 2, 0, 0},
    {"top", 2, 1, 1},  {"tall", 2, 0, 1},  {"center", 3, 0.5f, 0.5f}, {"fill", 3, 0, 1},
};

using Text = const std::string&;

template <class V>
V read(Text text, const TemplateContext& context) {
  V value{};
  ValueType<V>::read(value, text, context);
  return value;
}

void readAnchor(SceneObject& object, Text text, const TemplateContext& context) {
  if (text.find(',') != std::string::npos) {
    auto n = detail::readNumbers(text, 4, context);
    return rectOf(object).setAnchors({n[0], n[1]}, {n[2], n[3]});
  }
  // An axis that no word names stays in the middle: "top" alone gives (0.5, 1) for both anchors
  // and the pivot.
  Vector2 min{0.5f, 0.5f}, max = min;
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    auto found = std::ranges::find(kAnchorWords, word, &AnchorWord::word);
    if (found == std::end(kAnchorWords)) context.fail("there is no anchor " + word);
    if (found->axes & 1) min.x = found->min, max.x = found->max;
    if (found->axes & 2) min.y = found->min, max.y = found->max;
  }
  auto& rect = rectOf(object);
  rect.setAnchors(min, max);
  rect.setPivot((min + max) / 2);
  // An offset left by `size` would add to the parent's full size, so 100 would stand out by 100 in
  // all.
  if (min == Vector2{0, 0} && max == Vector2{1, 1}) rect.setSizeOffset({});
}

void readSize(SceneObject& object, Text text, const TemplateContext& context) {
  auto& rect = rectOf(object);
  rect.setAnchors({0.5f, 0.5f}, {0.5f, 0.5f});  // a size alone stands in the middle
  rect.setSizeOffset(read<Vector2>(text, context));
}

void readMargin(SceneObject& object, Text text, const TemplateContext& context) {
  auto n = detail::readNumbers(text, 4, context);
  auto& rect = rectOf(object);
  Vector2 min = rect.edgeMin(), max = rect.edgeMax();
  if (rect.anchorMin().x != rect.anchorMax().x) min.x = n[0], max.x = -n[2];
  // Edges are seen from their anchors, so right and top turn negative. A margin of 10,20,30,40 on
  // a filling part gives the edges (10, 40) and (-30, -20); an axis that doesn't stretch keeps its
  // own.
  if (rect.anchorMin().y != rect.anchorMax().y) min.y = n[3], max.y = -n[1];
  rect.setEdges(min, max);
}

const bool attributes = [] {
  objectAttribute("size", readSize);
  objectAttribute("anchor", readAnchor);
  objectAttribute("pivot", [](SceneObject& object, Text text, const TemplateContext& context) {
    rectOf(object).setPivot(read<Vector2>(text, context));
  });
  objectAttribute("pos", [](SceneObject& object, Text text, const TemplateContext& context) {
    rectOf(object).setPosition(read<Vector2>(text, context));
  });
  objectAttribute("margin", readMargin);
  return true;
}();

}  // namespace
}  // namespace morva
