// A text in lines, as large as its box allows.
#pragma once
#include "engine/object/values.h"
#include "engine/ui/text/rich_text.h"
#include "engine/ui/text/shaped_text.h"

namespace morva {

enum class TextAlign {
  TopLeft,
  TopCenter,
  TopRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  BottomLeft,
  BottomCenter,
  BottomRight
};
EnumNames<TextAlign> enumNames(TextAlign);
constexpr float horizontally(TextAlign align) { return float(int(align) % 3) / 2; }    // 1 is right
constexpr float vertically(TextAlign align) { return 1 - float(int(align) / 3) / 2; }  // 1 is top

struct TextStyle {
  float fontSize = 32;
  TextAlign align = TextAlign::TopLeft;
  bool wrap = true;
  float lineSpacing = 1;
  /// The size down to which the text shrinks when its box is too small; 0: it doesn't.
  float smallestFontSize = 0;
  /// The middle and the edges are those of what is drawn, instead of those of the lines.
  bool alignByGlyphs = false;
};

class TextLayout {
 public:
  void setText(std::string_view text, bool rich);
  const std::string& plainText() const { return _shaped.text(); }

  /// Places the lines in a box whose lower left corner is the origin.
  void lay(const TextStyle& style, Vector2 box);

  float width(float fontSize) const { return _shaped.width() * fontSize; }
  float height(const TextStyle& style, float width);

  /// Calls `draw` with each glyph, its origin on the baseline, and its own colour or null.
  template <class Draw>
  void eachGlyph(Draw draw) const {
    for (size_t i = 0; i < _lines.size(); ++i)
      for (uint32 g = _lines[i].firstGlyph; g < _lines[i].endGlyph; ++g) {
        auto& glyph = _shaped.glyphs()[g];
        draw(glyph, origin(i) + glyph.place * _fontSize, colorAt(glyph.start));
      }
  }
  float fontSize() const { return _fontSize; }
  /// Whether parts have colours of their own.
  bool colored() const { return !_colors.empty(); }
  const std::vector<TextLine>& lines() const { return _lines; }
  /// Of the character that begins at this byte of the plain text; behind the last one: its end.
  Rect characterBox(uint32 start) const;
  /// The byte at which the nearest gap between characters lies.
  uint32 gapAt(Vector2 point) const;

 private:
  Vector2 origin(size_t line) const;
  const Color* colorAt(uint32 start) const;

  ShapedText _shaped;
  std::vector<ColoredPart> _colors;
  std::vector<TextLine> _lines;
  float _fontSize = 0, _pitch = 0, _top = 0, _boxWidth = 0;
  TextAlign _align = TextAlign::TopLeft;
};

/// The byte at which each line of a text begins.
std::vector<uint32> lineStarts(std::string_view text, float fontSize, float width);

}  // namespace morva
