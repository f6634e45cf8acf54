#include "hud/map_marks.h"

namespace morva {

void MapMarks::paint(const Painter& painter) {
  const Rect area = rect().area();
  const Vector2 units = area.size() * *cell;  // of a cell
  const auto& [x, y, move] = painter.place;
  const Transform2 toScreen{x * units.x, y * -units.y, painter.place * Vector2{area.x, area.top()}};
  const float angle = -turned * std::numbers::pi_v<float> / 180, half = size / 2;
  const float cos = std::cos(angle) * half, sin = std::sin(angle) * half;
  const Vector2 right = x * cos + y * sin, up = y * cos - x * sin;
  uint32 given = 0, color = 0;  // of the mark before
  for (auto mark = _marks.begin(); mark != _marks.end();) {
    const auto next = std::ranges::find_if(
        mark, _marks.end(), [&](const Mark& other) { return other.picture != mark->picture; });
    if (mark->picture >= sprites->size()) {
      mark = next;
      continue;
    }
    const auto& [texture, part, strip] = (*sprites)[mark->picture]->place;
    const Quad picture{{{-right - up, {part.x, part.top()}},
                        {up - right, {part.x, part.y}},
                        {right + up, {part.right(), part.y}},
                        {right - up, {part.right(), part.top()}}}};
    QuadCorner* corner = painter.batch.extend(texture, size_t(next - mark));
    for (; mark != next; ++mark) {
      if (std::exchange(given, mark->color) != mark->color || color == 0)
        color = painter.faded(Color::argb(mark->color) * shownColor()).argb();
      const Vector2 middle = toScreen * mark->place;
      for (const auto& [side, coords, tint] : picture) *corner++ = {middle + side, coords, color};
    }
  }
}

}  // namespace morva
