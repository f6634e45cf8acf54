// The fonts that the game's languages are written with.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/types.h"
#include "engine/math/vector.h"
#include "engine/ui/atlas.h"

struct hb_font_t;

namespace morva {

/// All lengths of fonts are parts of the font size. Lines of all languages have one height, so that
/// mixed texts keep an even pitch.
inline constexpr float kAscent = 0.95f, kDescent = 0.3f, kLineHeight = kAscent + kDescent;

struct GlyphPicture {
  Atlas::Place place;  // without a texture: nothing to see
  Rect box;            // in pixels, from the glyph's origin, y up
};

class Fonts {
 public:
  Fonts();
  ~Fonts();

  /// The first font that has the character; marks stay with the font of what bears them.
  uint8 fontFor(char32_t character, uint8 previous);
  hb_font_t* shaper(uint8 font) const;
  /// The lowest and the highest drawn point of a glyph.
  Vector2 inkHeights(uint8 font, uint32 glyph) const;
  /// `pixels` is the font size, `outline` the width of a line around the glyph.
  const GlyphPicture& picture(uint8 font, uint32 glyph, int pixels, int outline);
  /// Those that have not been shown for longest; see Atlas::makeRoom.
  void forgetLetters();

 private:
  struct Library;
  std::unique_ptr<Library> _library;
};

Fonts& fonts();

}  // namespace morva
