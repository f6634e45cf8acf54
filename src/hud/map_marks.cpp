#include "hud/map_marks.h"

namespace morva {

void MapMarks::paint(const Painter& painter) {
  const Rect area = rect().area();
  const float angle = -turned * std::numbers::pi_v<float> / 180, half = size / 2;
  const Vector2 right = Vector2{std::cos(angle), std::sin(angle)} * half, up{-right.y, right.x};
  const Vector2 origin = painter.place * Vector2{area.x, area.top()};
  const auto way = [&](Vector2 local) { return painter.place * local - painter.place.move; };
  const Vector2 toRight = way(right), toTop = way(up);
  uint32 given = 0, color = 0;  // of the mark before
  for (const auto& mark : _marks) {
    if (mark.picture >= sprites.size()) continue;
    if (std::exchange(given, mark.color) != mark.color || color == 0)
      color = painter.faded(Color::argb(mark.color) * shownColor()).argb();
    const auto& [texture, part, strip] = sprites[mark.picture]->place;
    const Vector2 middle = origin + way(mark.place);
    painter.batch.addQuad(texture,
                          {{{middle - toRight - toTop, {part.x, part.top()}, color},
                            {middle - toRight + toTop, {part.x, part.y}, color},
                            {middle + toRight + toTop, {part.right(), part.y}, color},
                            {middle + toRight - toTop, {part.right(), part.top()}, color}}});
  }
}

void MapMarks::look(Look& look) const {
  Graphic::look(look);
  look << turned << _marks.size();
  for (const auto& mark : _marks) look << mark.place << mark.color << mark.picture;
}

}  // namespace morva
