// A text as glyphs in a row, and that row cut into lines. All lengths are parts of the font size,
// so that a text of any size and width needs shaping only once.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

struct ShapedGlyph {
  uint32 glyph;
  uint32 start;  // the byte of the text that it shows
  Vector2 place;
  float advance;
  uint8 font;
};

struct TextLine {
  uint32 start, end;            // bytes of the text, without the line feed
  uint32 firstGlyph, endGlyph;  // blanks at the end stay out
  float left, width;            // in the row
};

class ShapedText {
 public:
  /// Bytes that are no UTF-8 are shown as replacement signs.
  void shape(std::string_view text);

  const std::string& text() const { return _text; }
  const std::vector<ShapedGlyph>& glyphs() const { return _glyphs; }
  /// Of the longest paragraph.
  float width() const { return _width; }

  /// Breaks where the language allows it, and behind no-break blanks; what is longer than a line
  /// breaks at the character that no longer fits. Line feeds always break.
  void cutLines(float width, std::vector<TextLine>& lines) const;

 private:
  struct Paragraph {
    uint32 start, end, firstGlyph, endGlyph;
    float width;
  };
  void shapeParagraph(uint32 start, uint32 end);
  void cutParagraph(const Paragraph& paragraph, float width, std::vector<TextLine>& lines) const;
  TextLine line(uint32 start, uint32 end, uint32 firstGlyph, uint32 endGlyph) const;

  std::string _text;
  std::vector<ShapedGlyph> _glyphs;
  std::vector<Paragraph> _paragraphs;
  float _width = 0;
};

}  // namespace morva
