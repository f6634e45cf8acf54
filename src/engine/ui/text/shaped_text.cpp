/*
 * The text is shaped once, paragraph by paragraph, into glyphs whose places and advances are parts
 * of the font size. cutLines can then be called for one width after another without shaping again,
 * since it only reads the glyphs and compares their places. Glyphs and lines refer to the text by
 * byte offsets, and so do the ICU breaks, because ICU reads the UTF-8 directly. The shaping buffer
 * and the line breaker are shared by all texts and filled anew at each use.
 */
#include "engine/ui/text/shaped_text.h"

#include <hb.h>
#include <unicode/brkiter.h>
#include <unicode/utf8.h>

#include "engine/base/global.h"
#include "engine/ui/text/fonts.h"

namespace morva {
namespace {

constexpr std::string_view kNoBreakBlank = "\u00A0";

/// Finds where lines may end. One locale serves all: Thai is cut at words by its script.
class LineBreaks {
 public:
  ~LineBreaks() { utext_close(&_text); }

  void begin(std::string_view text) {
    _whole = text;
    // Opens the same UText again for each paragraph. It copies no text, so the string must live as
    // long as the breaks are asked for; offsets count from the paragraph's start.
    utext_openUTF8(&_text, text.data(), int64(text.size()), &_error);
    for (auto* breaks : {&_phrases, &_characters}) (*breaks)->setText(&_text, _error);
  }
  /// The last place behind `start` and up to `offset`, or `start`. Japanese words are only torn
  /// apart where no whole one fits. No-break blanks count, too: fields type no others.
  uint32 upTo(uint32 offset, uint32 start) {
    const size_t blank = _whole.substr(start, offset - start).rfind(kNoBreakBlank);
    // The place is behind the blank, which therefore ends its line. ICU itself allows no break
    // there.
    const int word = blank == _whole.npos ? 0 : int(start + blank + kNoBreakBlank.size());
    for (auto* breaks : {&_phrases, &_characters}) {
      const bool isPlace = (*breaks)->isBoundary(int(offset));
      const int place = isPlace ? int(offset) : (*breaks)->preceding(int(offset));
      // Phrases come first; only if they offer nothing behind the line's start are breaks between
      // characters tried. Without any, start is returned, which cutParagraph takes as no place to
      // break.
      if (const int last = std::max(place, word); last > int(start)) return uint32(last);
    }
    return start;
  }

 private:
  using Breaks = std::unique_ptr<icu::BreakIterator>;

  Breaks rules(const char* locale) {
    Breaks made(icu::BreakIterator::createLineInstance(icu::Locale(locale), _error));
    if (U_FAILURE(_error)) throw std::runtime_error("the line breaking rules can't be read");
    return made;
  }

  UErrorCode _error = U_ZERO_ERROR;
  Breaks _phrases = rules("ja-u-lb-strict-lw-phrase");
  Breaks _characters = rules("ja-u-lb-strict");
  UText _text = UTEXT_INITIALIZER;
  std::string_view _whole;
};
Global<LineBreaks> lineBreaks;

struct Buffer {
  hb_buffer_t* buffer = hb_buffer_create();
  ~Buffer() { hb_buffer_destroy(buffer); }
};
Global<Buffer> buffer;

constexpr bool isThai(UChar32 character) { return character >= 0x0E00 && character <= 0x0E7F; }

bool isBlank(std::string_view text, uint32 at) {
  const char c = text[at];
  // The last is the ideographic space, three bytes in UTF-8.
  return c == ' ' || c == '\t' || c == '\r' || text.substr(at, 3) == "\u3000";
}

}  // namespace

void ShapedText::shape(std::string_view text) {
  _text = text;
  _glyphs.clear();
  _paragraphs.clear();
  _width = 0;
  // The test includes the end, so an empty text has one empty paragraph, and a text that ends with
  // a line break has an empty one after it.
  for (size_t start = 0; start <= _text.size();) {
    size_t end = std::min(_text.find('\n', start), _text.size());
    shapeParagraph(uint32(start), uint32(end));
    start = end + 1;
  }
}

void ShapedText::shapeParagraph(uint32 start, uint32 end) {
  const auto* bytes = reinterpret_cast<const uint8_t*>(_text.data());
  const auto firstGlyph = uint32(_glyphs.size());
  float x = 0;

  auto shapeRun = [&](uint32 from, uint32 to, uint8 font) {
    auto* run = buffer->buffer;
    hb_buffer_clear_contents(run);
    // HarfBuzz gets the whole text and a range of it, so it sees what surrounds the run, and its
    // clusters are offsets into _text.
    hb_buffer_add_utf8(run, _text.data(), int(_text.size()), from, int(to - from));
    hb_buffer_guess_segment_properties(run);
    // The guess is wanted for script and language only. Running left to right keeps the clusters
    // ascending, on which the search in cutParagraph relies.
    hb_buffer_set_direction(run, HB_DIRECTION_LTR);
    hb_shape(fonts().shaper(font), run, nullptr, 0);
    unsigned count = 0;
    const auto* infos = hb_buffer_get_glyph_infos(run, &count);
    const auto* places = hb_buffer_get_glyph_positions(run, &count);
    constexpr float unit = 1.f / 65536;
    for (unsigned i = 0; i < count; ++i) {
      uint32 glyph = infos[i].codepoint;
      float advance = float(places[i].x_advance) * unit;
      Vector2 offset{float(places[i].x_offset) * unit, float(places[i].y_offset) * unit};
      if (_text[infos[i].cluster] == '\t') {  // fonts have none
        constexpr float kBlanks = 4;
        hb_font_get_nominal_glyph(fonts().shaper(font), ' ', &glyph);
        advance = kBlanks * float(hb_font_get_glyph_h_advance(fonts().shaper(font), glyph)) * unit;
      }
      // The place counts from the paragraph's start, as x runs on across the runs.
      _glyphs.push_back({glyph, infos[i].cluster, offset + Vector2{x, 0}, advance, font});
      x += advance;
    }
  };

  uint8 font = 0;
  bool thai = false;  // its marks stand right in a run of their own
  uint32 runStart = start;
  for (uint32 at = start; at < end;) {
    uint32 here = at;
    UChar32 character;
    U8_NEXT(bytes, at, end, character);
    // Broken UTF-8 comes out negative and is shown as the replacement character. The current font
    // is passed along so that marks can stay with it.
    uint8 wanted = fonts().fontFor(char32_t(character < 0 ? 0xFFFD : character), font);
    if (wanted == font && isThai(character) == thai) continue;
    if (here > runStart) shapeRun(runStart, here, font);
    // The character that ended the run begins the next one.
    font = wanted, thai = isThai(character), runStart = here;
  }
  if (end > runStart) shapeRun(runStart, end, font);
  _paragraphs.push_back({start, end, firstGlyph, uint32(_glyphs.size()), x});
  _width = std::max(_width, x);
}

// Blanks at the end are left out of the glyphs and the width, so that they don't shift aligned
// text, but the byte range still covers them.
TextLine ShapedText::line(uint32 start, uint32 end, uint32 first, uint32 last) const {
  while (last > first && isBlank(_text, _glyphs[last - 1].start)) --last;
  if (last == first) return {start, end, first, last, 0, 0};
  auto edge = [&](uint32 glyph) { return _glyphs[glyph].place.x; };
  return {start, end,         first,
          last,  edge(first), edge(last - 1) + _glyphs[last - 1].advance - edge(first)};
}

void ShapedText::cutLines(float width, std::vector<TextLine>& lines) const {
  lines.clear();
  for (auto& paragraph : _paragraphs) {
    if (paragraph.width <= width)
      lines.push_back(
          line(paragraph.start, paragraph.end, paragraph.firstGlyph, paragraph.endGlyph));
    else
      cutParagraph(paragraph, width, lines);
  }
}

// Goes through the glyphs until one passes the width, asks for the last break up to it, and starts
// the next line there. With letters and blanks one unit wide, "aaa bbb" at width 5 overflows at
// the second b; the break is at byte 4, and the first line is 3 wide without its blank.
void ShapedText::cutParagraph(const Paragraph& paragraph, float width,
                              std::vector<TextLine>& lines) const {
  lineBreaks->begin(
      std::string_view(_text).substr(paragraph.start, paragraph.end - paragraph.start));
  uint32 start = paragraph.start, first = paragraph.firstGlyph;
  for (uint32 glyph = first; glyph < paragraph.endGlyph; ++glyph) {
    const ShapedGlyph& here = _glyphs[glyph];
    // Places count from the paragraph's start, so the place of the line's first glyph is taken
    // off.
    if (here.place.x + here.advance - _glyphs[first].place.x <= width) continue;
    if (isBlank(_text, here.start) ||
        _text.compare(here.start, kNoBreakBlank.size(), kNoBreakBlank) == 0)
      continue;  // blanks may stand over
    uint32 end =
        paragraph.start + lineBreaks->upTo(here.start - paragraph.start, start - paragraph.start);
    // One character may have several glyphs with the same start, which must not be parted.
    // Stepping over those of the first character makes each line take at least one, so the loop
    // advances even when the width is smaller than a letter.
    if (end <= start) {  // no place to break: in front of this character, but after the first
      while (glyph > first && _glyphs[glyph].start == _glyphs[glyph - 1].start) --glyph;
      while (glyph < paragraph.endGlyph && _glyphs[glyph].start == start) ++glyph;
      // The rest is a single character; it becomes the last line below.
      if (glyph == paragraph.endGlyph) break;
      end = _glyphs[glyph].start;
    }
    while (_glyphs[glyph].start > end) --glyph;
    while (glyph > first && _glyphs[glyph - 1].start >= end) --glyph;
    // By now glyph is the first one at or behind the break, whichever way it had to be moved.
    lines.push_back(line(start, end, first, glyph));
    start = end, first = glyph;
    --glyph;  // look at the line's first glyph too
  }
  // What remains after the last break fits, or has only blanks standing over, or is one character
  // that is too wide.
  lines.push_back(line(start, paragraph.end, first, paragraph.endGlyph));
}

}  // namespace morva
