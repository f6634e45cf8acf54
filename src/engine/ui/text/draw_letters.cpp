/*
 * Each glyph of the layout is fetched from the fonts at its size on the screen and added to a
 * batch as a quad in the layout's units.
 */
#include "engine/ui/text/draw_letters.h"

#include "engine/ui/text/fonts.h"

namespace morva {

/// Letters are drawn as large as the screen shows them, on whole pixels from the text's corner on.
void drawLetters(const TextLayout& text, float pixels, float outline, Color plain,
                 QuadBatch& letters, QuadBatch& outlines) {
  letters.clear();
  outlines.clear();
  const int size = std::clamp(int(std::lround(text.fontSize() * pixels)), 1, 512);
  // A thin outline still gets one pixel; 0 means none and skips the outlines altogether.
  const int line = outline > 0 ? std::max(int(std::lround(outline * pixels)), 1) : 0;
  auto add = [&](QuadBatch& batch, const GlyphPicture& picture, Vector2 at, Color color) {
    // Blanks have no picture but still come through here.
    if (!picture.place.texture) return;
    // The origin is rounded in pixels, then divided back: at 2 pixels a unit, 10.3 becomes 21
    // pixels, or 10.5 units.
    Rect box{(std::round(at.x * pixels) + picture.box.x) / pixels,
             (std::round(at.y * pixels) + picture.box.y) / pixels, picture.box.width / pixels,
             picture.box.height / pixels};
    batch.add(picture.place.texture, box, color, picture.place.part);
  };
  text.eachGlyph([&](const ShapedGlyph& glyph, Vector2 at, const Color* own) {
    if (line) add(outlines, fonts().picture(glyph.font, glyph.glyph, size, line), at, {});
    add(letters, fonts().picture(glyph.font, glyph.glyph, size, 0), at, own ? *own : plain);
  });
}

}  // namespace morva
