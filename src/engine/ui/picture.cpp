/*
 * Turns sprites and textures into quads in the painter's batch. Picture::paint() takes the active
 * sprite, or a white place of the atlas when there is none, fits it to the element and lets the
 * mode choose how it is cut up. The cutting functions pair areas on the canvas with parts of the
 * texture and give them to Pieces, which applies the painter's place and one color. On the canvas
 * y grows upwards and in the texture downwards, so they turn it over on the way.
 */
#include "engine/ui/picture.h"

namespace morva {
namespace {

struct Corner {
  Vector2 place, coords;
};

/// Adds pieces of a sprite to a canvas.
class Pieces {
 public:
  // Keeps references to the painter and the place, so both must outlive it.
  Pieces(const Painter& painter, const Atlas::Place& place, Color color)
      : _painter(painter), _place(place), _color(painter.faded(color).argb()) {}

  void add(const std::array<Corner, 4>& corners) {
    Quad quad;
    for (size_t i = 0; i < 4; ++i)
      quad[i] = {_painter.place * corners[i].place, corners[i].coords, _color};
    _painter.batch.addQuad(_place.texture, quad);
  }
  /// `part` counts its y from the top, `area` from below.
  void add(const Rect& area, const Rect& part) {
    add({
        {{{area.x, area.y}, {part.x, part.top()}},
         {{area.x, area.top()}, {part.x, part.y}},
         {{area.right(), area.top()}, {part.right(), part.y}},
         {{area.right(), area.y}, {part.right(), part.top()}}},
    });
  }

 private:
  const Painter& _painter;
  const Atlas::Place& _place;
  uint32 _color;
};

// Cuts the sprite into three by three pieces: the corners keep their shape, the edges stretch
// along one axis and the middle along both.
void addSliced(Pieces& pieces, const Sprite& sprite, const Rect& area) {
  const Padding& b = sprite.border;
  const Rect& part = sprite.place.part;
  // A border larger than the place shrinks.
  const float fit = std::min({1.f, area.width / std::max(b.left + b.right, 1.f),
                              area.height / std::max(b.top + b.bottom, 1.f)});
  // With borders of 20 and 20 on a width of 30, fit is 0.75: each takes 15 and the middle
  // vanishes. The same factor holds for both axes, so that corners aren't distorted.
  const float x[] = {area.x, area.x + b.left * fit, area.right() - b.right * fit, area.right()};
  const float y[] = {area.top(), area.top() - b.top * fit, area.y + b.bottom * fit, area.y};
  // From the sprite's units to the texture's: 16 units of a sprite 64 wide, whose part is 0.25
  // wide, are 0.0625.
  auto u = [&](float units) { return units / sprite.size.x * part.width; };
  auto v = [&](float units) { return units / sprite.size.y * part.height; };
  const float partX[] = {part.x, part.x + u(b.left), part.right() - u(b.right), part.right()};
  // Like y, this runs from the upper edge to the lower, so one row index serves both.
  const float partY[] = {part.y, part.y + v(b.top), part.top() - v(b.bottom), part.top()};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      Rect to{x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]};
      // Sides without a border and a middle that has been squeezed away leave no quad.
      if (to.width <= 0 || to.height <= 0) continue;
      pieces.add(to, {partX[column], partY[row], partX[column + 1] - partX[column],
                      partY[row + 1] - partY[row]});
    }
}

void addTiled(Pieces& pieces, const Sprite& sprite, const Rect& area) {
  const Rect& part = sprite.place.part;
  // At least 1, or the loops below would never advance for a sprite without a size.
  const Vector2 tile{std::max(sprite.size.x, 1.f), std::max(sprite.size.y, 1.f)};
  for (float y = 0; y < area.height; y += tile.y)
    for (float x = 0; x < area.width; x += tile.x) {
      // Tiles begin at the lower left and the last ones are cut: a width of 250 with tiles of 100
      // shows 100, 100 and 50. A cut tile keeps its left and lower part, which lies at the larger
      // y in the texture.
      Vector2 shown{std::min(tile.x, area.width - x), std::min(tile.y, area.height - y)};
      Rect from{part.x, part.top() - part.height * shown.y / tile.y, part.width * shown.x / tile.x,
                part.height * shown.y / tile.y};
      pieces.add({area.x + x, area.y + y, shown.x, shown.y}, from);
    }
}

void addFilled(Pieces& pieces, const Rect& part, Rect area, float amount, bool across,
               bool fromFarEnd) {
  // Area and part are cut by the same share, so the picture is uncovered and not squeezed.
  Rect from = part;
  if (across) {
    if (fromFarEnd) area.x += area.width * (1 - amount), from.x += part.width * (1 - amount);
    area.width *= amount, from.width *= amount;
  } else {
    if (fromFarEnd)
      area.y += area.height * (1 - amount);
    else
      from.y += part.height * (1 - amount);
    // Filled up by 0.25 from below, the area keeps its lowest quarter, and the part skips the
    // upper 0.75 of the texture. From the far end, the area moves up instead and the part begins
    // at its top.
    area.height *= amount, from.height *= amount;
  }
  pieces.add(area, from);
}

/// From the top on, with the clock; from the far end: against it.
void addAround(Pieces& pieces, const Rect& part, const Rect& area, float amount, bool fromFarEnd) {
  auto corner = [&](Vector2 p) {  // p goes from -1 to 1
    // Mirrors the way around, not the picture: place and coordinates both come from the mirrored
    // point.
    if (fromFarEnd) p.x = -p.x;
    return Corner{
        area.center() + p * (area.size() / 2),
        {part.center().x + p.x * part.width / 2, part.center().y - p.y * part.height / 2}};
  };
  // The corners and the middles of the edges, an eighth of a turn apart.
  constexpr Vector2 kStops[] = {
      {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}, {0, 1},
  };
  for (int i = 0; i < 8; ++i) {
    // An amount of 0.3 is 2.4 eighths: two whole pieces, then one with turned = 0.4, then the loop
    // ends.
    float turned = amount * 8 - float(i);  // in eighths
    if (turned <= 0) break;
    Vector2 end = kStops[i + 1];
    if (turned < 1) {
      float angle = (float(i) + turned) * kPi / 4;
      Vector2 way{std::sin(angle), std::cos(angle)};
      // Pushes the point from the circle out to the edge of the square. At 2.4 eighths, which is
      // 108 degrees, (0.95, -0.31) becomes (1, -0.32).
      end = way / std::max(std::abs(way.x), std::abs(way.y));
    }
    // The last corner stands twice, which makes the quad a triangle.
    pieces.add({corner({0, 0}), corner(kStops[i]), corner(end), corner(end)});
  }
}

}  // namespace

EnumNames<PictureMode> enumNames(PictureMode) {
  return {
      {"simple", PictureMode::Simple},      {"sliced", PictureMode::Sliced},
      {"tiled", PictureMode::Tiled},        {"filled across", PictureMode::FilledAcross},
      {"filled up", PictureMode::FilledUp}, {"filled around", PictureMode::FilledAround},
      {"long", PictureMode::Long},
  };
}

void Picture::setNativeSize() {
  if (auto* shown = activeSprite()) rect().setSize(shown->size);
}

Vector2 Picture::cornerCoords(const Rect& part, int corner) const {
  return {corner < 2 ? part.x : part.right(), corner == 1 || corner == 2 ? part.y : part.top()};
}

Rect Picture::shownArea(const Sprite& shown) const {
  Rect area = rect().area();
  if (!keepAspect || shown.size.x <= 0 || shown.size.y <= 0) return area;
  // The smaller scale lets the whole sprite fit: one of 50 x 50 in an area of 200 x 100 is scaled
  // by min(4, 2) = 2 and stands in the middle as 100 x 100.
  float scale = std::min(area.width / shown.size.x, area.height / shown.size.y);
  Vector2 size = shown.size * scale, corner = area.center() - size / 2;
  return {corner.x, corner.y, size.x, size.y};
}

void Picture::paint(const Painter& painter) {
  static const Sprite kPlain{
      {},
      {1, 1},
      {},
  };
  const Sprite& shown = activeSprite() ? *activeSprite() : kPlain;
  const Atlas::Place& place = activeSprite() ? shown.place : atlas().white();
  const Rect area = shownArea(shown), &part = place.part;
  Pieces pieces(painter, place, shownColor());
  switch (mode) {
    case PictureMode::Sliced:
      if (shown.border != Padding()) return addSliced(pieces, shown, area);
      break;
    case PictureMode::Long: {
      // The area is shortened before it is sliced, so both ends stay visible; only when it gets
      // shorter than its borders do they shrink.
      Rect part = area;
      part.width *= amount;
      return addSliced(pieces, shown, part);
    }
    case PictureMode::Tiled:
      return addTiled(pieces, shown, area);
    case PictureMode::FilledAcross:
    case PictureMode::FilledUp:
      return addFilled(pieces, part, area, amount, mode == PictureMode::FilledAcross, fromFarEnd);
    case PictureMode::FilledAround:
      return addAround(pieces, part, area, amount, fromFarEnd);
    case PictureMode::Simple:
      break;
  }
  // Only what ends up here asks cornerColor() and cornerCoords(); the modes that returned above
  // use one color for the whole picture.
  const Vector2 corners[] = {
      {area.x, area.y},
      {area.x, area.top()},
      {area.right(), area.top()},
      {area.right(), area.y},
  };
  Quad quad;
  for (int i = 0; i < 4; ++i)
    quad[size_t(i)] = {painter.place * corners[i], cornerCoords(part, i),
                       painter.faded(cornerColor(i) * tint).argb()};
  painter.batch.addQuad(place.texture, quad);
}

void RawPicture::paint(const Painter& painter) {
  if (!*texture || shownColor().a <= 0) return;  // the device gets it when it is first seen
  const bool drawn = dynamic_cast<RenderTexture*>(&**texture);
  if (drawn) painter.batch.blend(QuadBatch::Blend::Premultiplied);
  painter.batch.shift(shift);
  // The place made here is a temporary that Pieces refers to. It lasts until the end of this
  // statement, so the Pieces can't be kept in a variable.
  Pieces(painter, {texture, part}, shownColor()).add(rect().area(), part);
  // Shift and blending are settings of the batch, so they are put back for what is painted next.
  painter.batch.shift({});
  painter.batch.blend(QuadBatch::Blend::Alpha);
}

}  // namespace morva
