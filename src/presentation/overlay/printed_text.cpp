/*
 * Lays a text out once and keeps its letters and outlines as quads, which later paints only
 * transform and tint.
 */
#include "presentation/overlay/printed_text.h"

#include "engine/ui/atlas.h"
#include "engine/ui/text/draw_letters.h"

namespace morva {

PrintedText::PrintedText(std::string_view text, float size) : _size(size) {
  _layout.setText(text, false);
  _layout.lay({.fontSize = size, .align = TextAlign::MiddleCenter, .wrap = false}, {});
}

void PrintedText::paint(const Painter& painter, Vector2 at, const Look& look) {
  constexpr float kOutline = .06f;  // of the size
  // The quads fit one pixel scale and one state of the atlas; when either changes they are drawn
  // again.
  if (painter.pixels != _pixels || atlas().age() != _atlasAge) {
    _pixels = painter.pixels, _atlasAge = atlas().age();
    drawLetters(_layout, _pixels, _size * kOutline, {}, _letters, _outlines);
  }
  const Transform2 place = painter.place * Transform2{{look.scale, 0}, {0, look.scale}, at};
  // The outline fades along with the letters, and goes beneath them.
  const Color outline = look.outline.withAlpha(look.outline.a * look.color.a);
  painter.batch.add(_outlines, place, painter.faded(outline));
  painter.batch.add(_letters, place, painter.faded(look.color));
}

}  // namespace morva
