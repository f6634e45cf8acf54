#include "hud/map_marks.h"

namespace morva {

/// To whole units, so that a map on which nothing moves farther than that stays as it was painted.
void MapMarks::add(Mark mark) {
  const Vector2 whole = rect().size();
  mark.place = {std::trunc(mark.place.x * whole.x), -std::trunc(mark.place.y * whole.y)};
  _marks.push_back(mark);
}

void MapMarks::paint(const Painter& painter) {
  const Rect area = rect().area();
  const Vector2 corner{area.x, area.top()};
  const float angle = -turned * std::numbers::pi_v<float> / 180, half = size / 2;
  const Vector2 right = Vector2{std::cos(angle), std::sin(angle)} * half, up{-right.y, right.x};
  for (const auto& mark : _marks) {
    if (mark.picture >= sprites.size()) continue;
    const auto& [texture, part, strip] = sprites[mark.picture]->place;
    const Vector2 middle = corner + mark.place;
    const uint32 color = painter.faded(Color::argb(mark.color) * shownColor()).argb();
    painter.batch.addQuad(
        texture, {{{painter.place * (middle - right - up), {part.x, part.top()}, color},
                   {painter.place * (middle - right + up), {part.x, part.y}, color},
                   {painter.place * (middle + right + up), {part.right(), part.y}, color},
                   {painter.place * (middle + right - up), {part.right(), part.top()}, color}}});
  }
}

void MapMarks::look(Look& look) const {
  Graphic::look(look);
  look << turned << _marks.size();
  for (const auto& mark : _marks) look << mark.place << mark.color << mark.picture;
}

}  // namespace morva
