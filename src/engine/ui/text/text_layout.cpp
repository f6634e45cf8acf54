/*
 * Fits a text into a box and tells where its glyphs stand. setText() shapes the text in parts of
 * the font size; lay() then picks a size, cuts the lines and keeps the size, pitch and top edge
 * from which origin() places a line. eachGlyph(), characterBox() and gapAt() read that state, so
 * lay() comes before them, and again after setText(), since the lines hold indices into the
 * glyphs.
 */
#include "engine/ui/text/text_layout.h"

#include <limits>

#include "engine/ui/text/fonts.h"

namespace morva {
namespace {

constexpr float kEndless = std::numeric_limits<float>::max();
constexpr float kRounding = 1e-4f;  // a box as wide as the text's own width must hold it

}  // namespace

EnumNames<TextAlign> enumNames(TextAlign) {
  return {
      {"top left", TextAlign::TopLeft},         {"top", TextAlign::TopCenter},
      {"top right", TextAlign::TopRight},       {"left", TextAlign::MiddleLeft},
      {"center", TextAlign::MiddleCenter},      {"right", TextAlign::MiddleRight},
      {"bottom left", TextAlign::BottomLeft},   {"bottom", TextAlign::BottomCenter},
      {"bottom right", TextAlign::BottomRight},
  };
}

void TextLayout::setText(std::string_view text, bool rich) {
  if (rich) {
    auto read = readRichText(text);
    _shaped.shape(read.plain);
    _colors = std::move(read.colors);
  } else {
    _shaped.shape(text);
    _colors.clear();
  }
}

// Cuts _lines anew, so lay() has to run again before drawing if the size or width differs. Three
// lines with a spacing of 1.5 are 1 + 2 * 1.5 = 4 line heights.
float TextLayout::height(const TextStyle& style, float width) {
  _shaped.cutLines(style.wrap ? width / style.fontSize + kRounding : kEndless, _lines);
  return (1 + float(_lines.size() - 1) * style.lineSpacing) * kLineHeight * style.fontSize;
}

void TextLayout::lay(const TextStyle& style, Vector2 box) {
  TextStyle fitting = style;
  auto fits = [&](float size) {
    fitting.fontSize = size;
    return height(fitting, box.x) <= box.y + kRounding &&
           (style.wrap || _shaped.width() * size <= box.x + kRounding);
  };
  if (style.smallestFontSize > 0 && !fits(style.fontSize)) {
    // Halves the range until it is at most half a unit wide; from 16 to 32 that takes five tries.
    // The smallest size itself isn't tried, and is taken if nothing larger fits.
    float fit = style.smallestFontSize, tooLarge = style.fontSize;
    while (tooLarge - fit > 0.5f) {
      const float size = (fit + tooLarge) / 2;
      (fits(size) ? fit : tooLarge) = size;
    }
    fitting.fontSize = fit;
  } else {
    fitting.fontSize = style.fontSize;
  }
  // The search leaves the lines of the last size it tried, which may have been too large, so they
  // are cut again for the chosen one.
  float full = height(fitting, box.x);
  _fontSize = fitting.fontSize;
  _pitch = kLineHeight * _fontSize * style.lineSpacing;
  _align = style.align;
  _boxWidth = box.x;
  _top = full + (box.y - full) * vertically(style.align);
  if (!style.alignByGlyphs) return;

  float high = -kEndless, low = kEndless;
  eachGlyph([&](const ShapedGlyph& glyph, Vector2 at, const Color*) {
    Vector2 ink = fonts().inkHeights(glyph.font, glyph.glyph) * _fontSize;
    if (ink.x == ink.y) return;
    low = std::min(low, at.y + ink.x), high = std::max(high, at.y + ink.y);
  });
  if (low > high) return;
  // Ink from 20 to 50, centred in a height of 100, moves by 70 / 2 - 20 = 15 and then reaches from
  // 35 to 65.
  _top += (box.y - (high - low)) * vertically(style.align) - low;
}

Vector2 TextLayout::origin(size_t i) const {
  const TextLine& line = _lines[i];
  return {(_boxWidth - line.width * _fontSize) * horizontally(_align) - line.left * _fontSize,
          _top - kAscent * _fontSize - float(i) * _pitch};
}

const Color* TextLayout::colorAt(uint32 start) const {
  // Needs parts in order and without overlap. Between parts 2 to 5 and 8 to 10, byte 6 finds the
  // second, which starts too late, so the result is null.
  auto part = std::ranges::upper_bound(_colors, start, {}, &ColoredPart::end);
  return part != _colors.end() && part->start <= start ? &part->color : nullptr;
}

Rect TextLayout::characterBox(uint32 start) const {
  size_t line = 0;
  while (line + 1 < _lines.size() && _lines[line + 1].start <= start) ++line;
  if (_lines.empty()) return {};
  Vector2 at = origin(line);
  Rect box{at.x + _lines[line].left * _fontSize, at.y - kDescent * _fontSize, 0,
           kLineHeight * _fontSize};
  auto& glyphs = _shaped.glyphs();
  // Goes by bytes instead of endGlyph, so that blanks at the line's end have boxes too.
  for (uint32 g = _lines[line].firstGlyph; g < glyphs.size() && glyphs[g].start < _lines[line].end;
       ++g) {
    float left = at.x + glyphs[g].place.x * _fontSize, width = glyphs[g].advance * _fontSize;
    if (glyphs[g].start < start) {
      box.x = left + width;
    } else if (glyphs[g].start == start) {
      if (box.width == 0) box.x = left;
      box.width += width;
    }
  }
  return box;
}

uint32 TextLayout::gapAt(Vector2 point) const {
  if (_lines.empty()) return 0;
  auto down = size_t(std::max((_top - point.y) / _pitch, 0.f));
  size_t line = std::min(down, _lines.size() - 1);
  uint32 nearest = _lines[line].end;
  auto& glyphs = _shaped.glyphs();
  // For a glyph from 10 to 20, a point at 14 gives its start; at 16 the search goes on.
  for (uint32 g = _lines[line].firstGlyph; g < _lines[line].endGlyph; ++g)
    if (origin(line).x + (glyphs[g].place.x + glyphs[g].advance / 2) * _fontSize > point.x)
      return glyphs[g].start;
  return nearest;
}

std::vector<uint32> lineStarts(std::string_view text, float fontSize, float width) {
  ShapedText shaped;
  shaped.shape(text);
  std::vector<TextLine> lines;
  shaped.cutLines(width / fontSize + kRounding, lines);
  std::vector<uint32> starts;
  for (auto& line : lines) starts.push_back(line.start);
  return starts;
}

}  // namespace morva
