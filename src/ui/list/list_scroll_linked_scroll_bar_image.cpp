/*
 * Narrows a picture of a whole list to the stretch now in sight. The seen() method turns the
 * target's scroll position into fractions, and cornerCoords() shrinks the part by them before the
 * base class works out the corner.
 */
#include "ui/list/list_scroll_linked_scroll_bar_image.h"

namespace morva {

ListScrollLinkedScrollBarImage::Window ListScrollLinkedScrollBarImage::seen() const {
  // Without a target, content or rows the whole picture shows.
  if (!m_target || !m_target->content || m_target->count() == 0) return {0, 1};
  const bool upright = m_target->ScrollDirection == ListScroll::eScrollDirection::Vertical;
  const Vector2 whole = m_target->content->size(), window = m_target->window().size();
  const Vector2 at = m_target->content->position();
  const float length = upright ? whole.y : whole.x;
  if (length <= 0) return {0, 1};
  // Content 1000 high, scrolled by 500 in a window of 250, gives 0.5 to 0.75.
  const float from = std::max(upright ? at.y : -at.x, 0.f) / length;
  return {from, std::min(from + (upright ? window.y : window.x) / length, 1.f)};
}

Vector2 ListScrollLinkedScrollBarImage::cornerCoords(const Rect& part, int corner) const {
  const Window window = seen();
  const bool upright =
      !m_target || m_target->ScrollDirection == ListScroll::eScrollDirection::Vertical;
  Rect shown = part;
  if (upright)
    shown.y += part.height * window.start, shown.height *= window.end - window.start;
  else
    shown.x += part.width * window.start, shown.width *= window.end - window.start;
  return ImageEx::cornerCoords(shown, corner);
}

}  // namespace morva
