/*
 * Text goes through three steps here: shape() hands it to the layout, layout() lays it into the
 * element's rectangle, and draw() turns it into quads. Each step keeps a Look of what it was made
 * of and runs again only when that differs. A step that runs clears the Look of the next one, so a
 * change works its way down to the batches. paint() then prints the finished batches with the
 * current place and colors.
 */
#include "engine/ui/label.h"

#include <utility>

#include "engine/ui/atlas.h"
#include "engine/ui/text/draw_letters.h"

namespace morva {
namespace {

// Stores the new look before it compares, so a caller that gets true must do the work now: the
// next call gives false.
bool changed(Look& known, Look now) { return std::exchange(known, now) != now; }

}  // namespace

void Label::shape() {
  if (changed(_shaped, Look() << std::string_view(*text) << rich)) {
    _layout.setText(*text, rich);
    _laid = Look();
  }
}

TextLayout& Label::layout() {
  shape();
  Vector2 size = rect().size();
  if (changed(_laid, Look() << size << fontSize << *align << wrap << lineSpacing << smallestFontSize
                            << alignByGlyphs)) {
    _layout.lay(style(), size);
    _drawn = Look();
  }
  return _layout;
}

float Label::needed(Axis axis) {
  shape();
  if (axis == Axis::Horizontal) return _layout.width(fontSize);
  _laid = Look();  // measuring cuts the lines anew
  return _layout.height(style(), rect().size().x);
}

Rect Label::characterBox(uint32 start) {
  Rect box = layout().characterBox(start), area = rect().area();
  return {box.x + area.x, box.y + area.y, box.width, box.height};
}
uint32 Label::gapAt(Vector2 point) {
  Rect area = rect().area();
  return layout().gapAt(point - Vector2{area.x, area.y});
}

void Label::paint(const Painter& painter) {
  draw(painter.pixels);
  const Rect area = rect().area();
  const Color shown = shownColor();
  auto print = [&](const QuadBatch& batch, Vector2 offset, Color color) {
    if (color.a <= 0) return;
    Transform2 place = painter.place;
    place.move = place * (Vector2{area.x, area.y} + offset);
    // Letters are sharp when they stand on whole pixels.
    if (place.x.y == 0) place.move = {std::round(place.move.x), std::round(place.move.y)};
    painter.batch.add(batch, place, painter.faded(color));
  };
  // Shadow, outline and letters go in this order, so that the later ones cover the earlier. The
  // shadow's alpha is multiplied with the label's: half of a half shows a quarter.
  print(_outlines.empty() ? _letters : _outlines, shadowOffset,
        shadow->withAlpha(shadow->a * shown.a));
  print(_outlines, {}, outline->withAlpha(outline->a * shown.a));
  // Letters that tags have colored keep their own colors, so here they only get the tint.
  print(_letters, {}, _layout.colored() ? tint->withAlpha(shown.a) : shown);
}

void Label::draw(float pixels) {
  auto& text = layout();
  // Without tags the letters are drawn white and colored in paint(), so another color doesn't draw
  // them anew. With tags the color is part of the batch, but its alpha is still left to paint().
  const Color plain = text.colored() ? color->withAlpha(1) : Color{};
  const bool hasOutline = outline->a > 0;
  if (changed(_drawn, Look() << pixels << outlineWidth << hasOutline << plain << atlas().age()))
    drawLetters(text, pixels, hasOutline ? std::max(*outlineWidth, 1e-3f) : 0, plain, _letters,
                _outlines);
}

}  // namespace morva
