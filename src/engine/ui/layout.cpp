/*
 * Gives elements their sizes and places, one axis after the other. For each axis fitAll() first
 * sizes elements by their contents, from the innermost outwards, then arrangeAll() places children
 * from the outermost inwards. The arrangements work on the children that arranged() gives them,
 * which leaves out inactive and free ones. They change a child only through setLength() and
 * setPlace().
 */
#include "engine/ui/layout.h"

#include "engine/ui/ui_rect.h"

namespace morva {
namespace {

float lengthOf(SceneObject& object, Axis axis) { return along(axis, rectOf(object).size()); }

void setLength(SceneObject& object, Axis axis, float length) {
  Vector2 size = rectOf(object).size();
  along(axis, size) = length;
  rectOf(object).setSize(size);
}

/// Puts an element's edge at a distance from the left or the top of its parent.
void setPlace(SceneObject& object, Axis axis, float distance) {
  auto& rect = rectOf(object);
  Vector2 min = rect.anchorMin(), max = rect.anchorMax(), size = rect.size(),
          position = rect.position();
  const bool across = axis == Axis::Horizontal;
  // Anchors at the left or the top, as y grows upwards. At a distance of 10, with the pivot in the
  // middle, an element 100 wide gets x = 10 + 50 = 60, and one 40 high gets y = -10 - 20 = -30.
  float anchor = across ? 0 : 1;
  if (along(axis, min) != anchor || along(axis, max) != anchor) {
    along(axis, min) = along(axis, max) = anchor;
    rect.setAnchors(min, max);
    // The size was read before the anchors moved and is set again, so that the element stays as
    // large as it was.
    rect.setSize(size);
  }
  along(axis, position) =
      across ? distance + size.x * rect.pivot().x : -distance - size.y * (1 - rect.pivot().y);
  rect.setPosition(position);
}

// The part that needs the most decides, and the minimum is the least that comes out. Does nothing
// unless a FitContent asks for this axis.
void fit(SceneObject& object, Axis axis) {
  auto* fitting = partOf<FitContent>(object);
  if (!fitting || !(axis == Axis::Horizontal ? fitting->fitWidth : fitting->fitHeight)) return;
  float needed = 0;
  for (auto& component : object.components())
    if (component->enabled() && component->type().is(UIPart::classInfo()))
      needed = std::max(needed, static_cast<UIPart&>(*component).needed(axis));
  setLength(object, axis, std::max(needed, along(axis, fitting->minimum)));
}

template <class Visit>
void eachActiveChild(SceneObject& object, Visit visit) {
  // Goes by index and reads the count anew each time, so that a visit may change the list of
  // children.
  for (size_t i = 0; i < object.children().size(); ++i)
    if (object.children()[i]->active()) visit(*object.children()[i]);
}

/// Inner elements first: theirs is the size that outer ones fit.
void fitAll(SceneObject& object, Axis axis) {
  eachActiveChild(object, [&](SceneObject& child) { fitAll(child, axis); });
  fit(object, axis);
}
void arrangeAll(SceneObject& object, Axis axis) {
  // An element arranges its children before they arrange theirs, because it may stretch them or
  // let them grow, and they divide the length that they end up with.
  if (auto* arrangement = partOf<Arrangement>(object)) arrangement->arrange(axis);
  eachActiveChild(object, [&](SceneObject& child) { arrangeAll(child, axis); });
}

}  // namespace

void layoutNow(SceneObject& element) {
  for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {  // heights depend on widths
    fitAll(element, axis);
    arrangeAll(element, axis);
  }
}

std::vector<SceneObject*> Arrangement::arranged() const {
  std::vector<SceneObject*> children;
  eachActiveChild(object(), [&](SceneObject& child) {
    auto* wish = partOf<LayoutChild>(child);
    if (!wish || !wish->free) children.push_back(&child);
  });
  return children;
}

float Row::needed(Axis axis) {
  // Along its direction it needs the sum, across it the longest. Children of 50 and 70 with a
  // spacing of 10 and a padding of 5 on both sides need 50 + 70 + 10 + 10 = 140.
  float sum = 0, longest = 0;
  auto children = arranged();
  for (auto* child : children) {
    float length = lengthOf(*child, axis);
    sum += length, longest = std::max(longest, length);
  }
  if (axis != direction()) return longest + padding->both(axis);
  return sum + gaps(children.size()) + padding->both(axis);
}

float Row::gaps(size_t children) const {
  // The count is unsigned: without the max, no children would give a huge number of gaps instead
  // of none.
  return float(std::max<size_t>(children, 1) - 1) * along(direction(), spacing);
}

void Row::arrange(Axis axis) {
  float room = lengthOf(object(), axis) - padding->both(axis);
  if (axis != direction()) {
    for (auto* child : arranged()) {
      if (stretch) setLength(*child, axis, room);
      // A stretched child leaves no room over, so the alignment only moves those that keep their
      // length.
      setPlace(*child, axis, padding->before(axis) + (room - lengthOf(*child, axis)) * alignment);
    }
    return;
  }
  auto children = arranged();
  auto growth = [](SceneObject& child) {
    auto* wish = partOf<LayoutChild>(child);
    return wish ? wish->grow : 0;
  };
  // Children that grow share what the others and the gaps leave. In a room of 300 without spacing,
  // beside a child of 100, those with grow 1 and 3 get 200 * 1 / 4 = 50 and 150.
  float shares = 0, left = room - gaps(children.size());
  for (auto* child : children)
    if (float share = growth(*child); share > 0)
      shares += share;
    else
      left -= lengthOf(*child, axis);
  // Growing children use up the rest, so there is something to align only when none grows.
  float at = padding->before(axis) + (shares > 0 ? 0 : left * alignment);
  for (auto* child : children) {
    // What is left is negative when the others are too long; growing children then get a length of
    // 0.
    if (float share = growth(*child); share > 0)
      setLength(*child, axis, std::max(left * share / shares, 0.f));
    setPlace(*child, axis, at);
    at += lengthOf(*child, axis) + along(axis, spacing);
  }
}

int32 Grid::columnCount() const {
  if (columns > 0) return columns;
  // One spacing is added because the last cell has none behind it: a room of 320 with cells of 100
  // and a spacing of 10 gives 330 / 110 = 3 columns. There is at least one column, so callers can
  // divide by the result.
  float room = lengthOf(object(), Axis::Horizontal) - padding->both(Axis::Horizontal) + spacing->x;
  return std::max(toWhole<int32>(room / std::max(cell->x + spacing->x, 1.f)), 1);
}

float Grid::needed(Axis axis) {
  // Lines are rounded up: 7 children in 3 columns take (7 + 2) / 3 = 3 lines. The width counts no
  // more columns than there are children.
  auto count = int32(arranged().size());
  int32 cells = axis == Axis::Horizontal ? std::min(columnCount(), count)
                                         : (count + columnCount() - 1) / columnCount();
  return padding->both(axis) + float(cells) * along(axis, cell) +
         float(std::max(cells - 1, 0)) * along(axis, spacing);
}

void Grid::arrange(Axis axis) {
  int32 inLine = columnCount(), i = 0;
  for (auto* child : arranged()) {
    int32 place = axis == Axis::Horizontal ? i % inLine : i / inLine;
    setLength(*child, axis, along(axis, cell));
    setPlace(*child, axis,
             padding->before(axis) + float(place) * (along(axis, cell) + along(axis, spacing)));
    ++i;
  }
}

}  // namespace morva
