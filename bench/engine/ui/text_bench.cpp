// Texts in lines, against bare shaping of the same texts.
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <hb-ot.h>

#include "engine/ui/text/fonts.h"
#include "engine/ui/text/text_layout.h"

namespace morva {
namespace {

// Compares laying out 200 mixed Japanese and English texts with shaping alone. layOutLines takes
// the full way through TextLayout; shapeOnly first lets ShapedText find out which font covers
// which stretch, outside the timing, and then gives just these runs to HarfBuzz.
constexpr int kTexts = 200;  // about five lines each
constexpr float kWidth = 620;

std::vector<std::string> texts() {
  std::vector<std::string> result;
  for (int i = 0; i < kTexts; ++i)
    result.push_back(fmt::format(
        "第{}話 光の剣を手に入れた冒険者たちは、次の街へ向かって歩き始めました。The road to the "
        "harbour is long, and {} monsters wait beside it. 水の都では祭りが始まります。Bring a "
        "lantern, some bread and a friend.",
        i, i * 7));
  return result;
}

void layOutLines(benchmark::State& state) {
  const auto all = texts();
  size_t lines = 0;
  for (auto _ : state) {
    // Starts again in each pass, so the counter shows the lines of one pass.
    lines = 0;
    for (auto& text : all) {
      // A new layout for each text, so no result is carried over.
      TextLayout layout;
      layout.setText(text, true);
      layout.lay({.fontSize = 32}, {kWidth, 500});
      lines += layout.lines().size();
    }
  }
  state.counters["lines"] = double(lines);
}
BENCHMARK(layOutLines)->Unit(benchmark::kMillisecond);

/// The same runs of the same fonts, and nothing else.
void shapeOnly(benchmark::State& state) {
  struct Run {
    const std::string* text;
    uint32 start, end;
    uint8 font;
  };
  const auto all = texts();
  std::vector<Run> runs;
  for (auto& text : all) {
    ShapedText shaped;
    shaped.shape(text);
    uint32 start = 0;
    auto& glyphs = shaped.glyphs();
    // Goes one past the last glyph, so that the final run is closed too; the first test keeps
    // glyphs[i] from being read there.
    for (size_t i = 1; i <= glyphs.size(); ++i)
      if (i == glyphs.size() || glyphs[i].font != glyphs[i - 1].font) {
        // Runs are byte ranges: one ends where the first glyph of the next font starts, the last
        // at the end of the text.
        uint32 end = i == glyphs.size() ? uint32(text.size()) : glyphs[i].start;
        runs.push_back({&text, start, end, glyphs[i - 1].font});
        start = end;
      }
  }
  hb_buffer_t* buffer = hb_buffer_create();
  for (auto _ : state)
    for (auto& run : runs) {
      hb_buffer_clear_contents(buffer);
      // Passes the whole text with a range in it, so the shaper also sees the letters around the
      // run.
      hb_buffer_add_utf8(buffer, run.text->data(), int(run.text->size()), run.start,
                         int(run.end - run.start));
      hb_buffer_guess_segment_properties(buffer);
      hb_shape(fonts().shaper(run.font), buffer, nullptr, 0);
    }
  hb_buffer_destroy(buffer);
}
BENCHMARK(shapeOnly)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace morva
