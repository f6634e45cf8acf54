/*
 * Keeps the places and looks last taken over and turns them into textured quads. show() stores a
 * new set and asks for a repaint only if the count, a look or a visible move differs; paint()
 * works from what is stored alone.
 */
#include "hud/map_marks.h"

namespace morva {

void MapMarks::show(std::span<const Vector2> places, std::span<const uint8> looks) {
  // The counts are compared first, as isSeenToMove() reads a stored place for each new one.
  if (places.size() == _places.size() && std::ranges::equal(looks, _looks) && !isSeenToMove(places))
    return;
  _places.assign(places.begin(), places.end());
  _looks.assign(looks.begin(), looks.end());
  object().change();
}

/// Without branches, so that several are compared at once.
bool MapMarks::isSeenToMove(std::span<const Vector2> places) const {
  const Vector2 units = rect().size() * *cell;
  uint32 isFar = 0;
  for (size_t i = 0; i < places.size(); ++i) {
    // Measured from the stored place, so small steps add up: at 0.4 units a call, the third makes
    // 1.2 and repaints.
    const Vector2 way = (places[i] - _places[i]) * units;
    isFar |= uint32(std::abs(way.x) >= 1) | uint32(std::abs(way.y) >= 1);
  }
  return isFar;
}

void MapMarks::paint(const Painter& painter) {
  const Rect area = rect().area();
  const Vector2 units = area.size() * *cell;  // of a cell
  const auto& [x, y, move] = painter.place;
  const Transform2 toScreen{x * units.x, y * -units.y, painter.place * Vector2{area.x, area.top()}};
  const float angle = -turned * std::numbers::pi_v<float> / 180, half = size / 2;
  const float cos = std::cos(angle) * half, sin = std::sin(angle) * half;
  const Vector2 right = x * cos + y * sin, up = y * cos - x * sin;
  const auto lookOf = [&](size_t mark) { return _looks.empty() ? uint8(0) : _looks[mark]; };
  const auto spriteOf = [&](size_t mark) { return sprites->size() == 1 ? uint8(0) : lookOf(mark); };
  for (size_t mark = 0, next; mark < _places.size(); mark = next) {
    const uint8 sprite = spriteOf(mark);
    // Neighbours with the same sprite share one extension of the batch. Sprites 0 0 1 0 give three
    // runs, since the order is kept.
    for (next = mark + 1; next < _places.size() && spriteOf(next) == sprite;) ++next;
    // Skips the whole run when its look has no sprite, or when there are no sprites at all.
    if (sprite >= sprites->size()) continue;
    const auto& [texture, part, strip] = (*sprites)[sprite]->place;
    const Quad picture{{{-right - up, {part.x, part.top()}},
                        {up - right, {part.x, part.y}},
                        {right + up, {part.right(), part.y}},
                        {right - up, {part.right(), part.top()}}}};
    QuadCorner* corner = painter.batch.extend(texture, next - mark);
    std::optional<uint8> painted;
    for (uint32 color = 0; mark < next; ++mark) {
      // With one sprite for all, looks can still change within a run, and the colour with them.
      if (const uint8 look = lookOf(mark); painted != look) {
        const uint32 own = look < colors->size() ? (*colors)[look] : 0xFFFFFFFF;
        color = painter.faded(Color::argb(own) * shownColor()).argb();
        painted = look;
      }
      const Vector2 middle = toScreen * _places[mark];
      for (const auto& [side, coords, tint] : picture) *corner++ = {middle + side, coords, color};
    }
  }
}

}  // namespace morva
