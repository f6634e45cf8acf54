/*
 * Line breaking, glyph shaping, color tags, layout and the fonts' textures are checked, from bare
 * functions on strings up to labels in a scene. Tests with labels build a Screen. Those that look
 * at pixels then swap its empty device for a GlDevice of 64 x 64 and add a camera with a black
 * background, so that light in the picture comes from the letters.
 */
#include <ctime>

#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/text/fonts.h"
#include "tests/engine/draw/offscreen.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

/// The lines of a text, parted by "|".
std::string cut(std::string_view text, float width) {
  // The starts are byte offsets. A line runs to the next start, so blanks and line feeds stay with
  // the line they end.
  auto starts = lineStarts(text, 20, width);
  std::string result;
  for (size_t i = 0; i < starts.size(); ++i) {
    size_t end = i + 1 < starts.size() ? starts[i + 1] : text.size();
    result += (i ? "|" : "") + std::string(text.substr(starts[i], end - starts[i]));
  }
  return result;
}

TEST(Text, breaksAsItsLanguageDoes) {
  // At size 20 a kana is 20 wide, so two fit in 45. In これは、はい。 the third line holds は alone, since
  // い must go along with the 。 that may not begin a line. 180 would hold nine letters of
  // もう一度押すと決まります。, yet the line ends after seven, between words. A no-break space holds at 90 but
  // gives way at 36, where one and two don't fit together.
  const struct {
    const char *text, *expected;
    float width;
  } kCases[] = {
      {"one two three", "one |two |three", 60},
      {"one\u00A0two three", "one\u00A0two |three", 90},
      {"one\u00A0two\u00A0three", "one\u00A0|two\u00A0|three", 60},
      {"one\u00A0two", "one\u00A0|two", 36},
      {"a-b\u00A0c\u00A0d", "a-b\u00A0c\u00A0|d", 50},
      {"abcdefghij", "abcde|fghij", 58},
      {"first\n\nthird", "first\n|\n|third", 500},
      {"これは、はい。", "これ|は、|は|い。", 45},
      {"はい　いいえ", "はい　|いい|え", 45},
      {"もう一度押すと決まります。", "もう一度押すと|決まります。", 180},
      {"ดาบแห่งแสง", "ดาบ|แห่ง|แสง", 45},
      {"", "", 50},
  };
  for (auto& one : kCases) EXPECT_EQ(cut(one.text, one.width), one.expected);
}

TEST(Text, fitsInTheWidthThatItAsksFor) {
  for (auto* text : {"Sword of Light", "光の剣を手に入れた", "ดาบแห่งแสงที่อยู่ใต้น้ำ"}) {
    ShapedText shaped;
    shaped.shape(text);
    // width() is for size 1, hence the factor. Exactly that width must be enough, whatever
    // rounding does.
    EXPECT_EQ(lineStarts(text, 33, shaped.width() * 33).size(), 1) << text;
  }
}

TEST(Text, leavesRoomForATab) {
  ShapedText tab, blanks;
  tab.shape("a\tb");
  blanks.shape("a    b");
  ASSERT_EQ(tab.glyphs().size(), 3);
  EXPECT_EQ(tab.glyphs()[1].glyph, blanks.glyphs()[1].glyph) << "not the sign of a missing letter";
  EXPECT_NEAR(tab.width(), blanks.width(), .001);
}

TEST(Text, hasThaiMarksWhereTheyBelongBesideOtherLetters) {
  ShapedText alone, mixed;
  alone.shape("แพ้แล้ว");
  mixed.shape("HP แพ้แล้ว");
  // HP and its blank add three glyphs in front, so the same Thai glyph stands three further on.
  ASSERT_EQ(mixed.glyphs().size(), alone.glyphs().size() + 3);
  for (size_t i = 0; i < alone.glyphs().size(); ++i)
    EXPECT_EQ(mixed.glyphs()[i + 3].glyph, alone.glyphs()[i].glyph) << i;
}

TEST(Text, readsColorTagsAndNothingElse) {
  // The outer red ends at offset 2, where the nested green begins. Tags give alpha last and argb()
  // gives it first: 00ff0080 becomes 8000FF00.
  auto read = readRichText("a<COLOR=#FF0000>b<color=#00ff0080>c</color></color> <b> <color=#12>");
  EXPECT_EQ(read.plain, "abc <b> <color=#12>");
  ASSERT_EQ(read.colors.size(), 2);
  EXPECT_EQ(read.colors[0].color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(read.colors[0].end, 2);
  EXPECT_EQ(read.colors[1].color.argb(), 0x8000FF00);
  EXPECT_EQ(readRichText("<color=#FF0000>never closed").plain, "<color=#FF0000>never closed");
}

TEST(Text, staysFastWhereSomebodyWritesNothingButTags) {
  std::string open, full;
  // One string nests 10,000 tags, of which a single one is closed; the other closes each. Both
  // together get one second of processor time.
  for (int i = 0; i < 10'000; ++i) open += "<color=#FF0000>", full += "<color=#FF0000>x</color>";
  const auto start = std::clock();
  readRichText(open + "</color>");
  TextLayout layout;
  layout.setText(full, true);
  layout.lay({}, {1000, 1000});
  int colored = 0;
  layout.eachGlyph(
      [&](const ShapedGlyph&, Vector2, const Color* own) { colored += own != nullptr; });
  EXPECT_EQ(colored, 10'000);
  EXPECT_LT(std::clock() - start, CLOCKS_PER_SEC);
}

TEST(Text, shrinksToItsPlace) {
  Screen screen;
  auto& canvas = screen.show(
      "<Canvas><Label text='a rather long line of text' fontSize='60' smallestFontSize='10' "
      "size='300,60'/></Canvas>");
  auto& label = *canvas.below("Label")->find<Label>();
  // Byte 25 is the last t. The box of 300 x 60 is centered on 0, so its edges are 150 and -30,
  // with half a pixel to spare. A line is 1.25 times as high as its font, so more than 25 means a
  // size above 20.
  for (float size : {60.f, 30.f}) {
    label.fontSize = size;
    const Rect last = label.characterBox(25);
    EXPECT_LT(last.right(), 150.5f) << size;
    EXPECT_GT(last.y, -30.5f) << size;
    EXPECT_GT(last.height, 20 * 1.25f) << size << ": no smaller than it has to";
  }
}

TEST(Text, tellsWhereItsCharactersStand) {
  Screen screen;
  auto& canvas = screen.show("<Canvas><Label text='あいう' fontSize='20' size='100,50'/></Canvas>");
  auto& label = *canvas.below("Label")->find<Label>();
  // Offsets count UTF-8 bytes, three for each kana. The letters reach from -30 to 30, so the one
  // at byte 3 starts at -10. x 12 is nearest to the gap at 10, which is byte 6.
  EXPECT_EQ(label.characterBox(3), (Rect{-10, -12.5f, 20, 25}));
  EXPECT_EQ(label.characterBox(9).x, 30) << "behind the last one";
  EXPECT_EQ(label.gapAt({12, 0}), 6u);
  EXPECT_EQ(label.gapAt({99, 0}), 9u);
}

TEST(Text, staysInViewHoweverLongOneTypes) {
  Screen screen;
  setDevice(std::make_unique<GlDevice>("", 64, 64, true));
  SceneObject::create("camera").add<Camera>().background = {0, 0, 0, 1};
  auto& canvas = screen.show(R"(
    <Canvas referenceSize="64,64">
      <Object class="InputField ClipMask" label="#l"><Label id="l" align="left" wrap="false"/></Object>
    </Canvas>)");
  const auto brightest = [] {
    stepFrame();
    const Image seen = device().screen().read();
    float light = 0;
    for (int x = 0; x < 64; ++x) light = std::max(light, seen.color(x, 32).r);
    return light;
  };
  canvas.findBelow<InputField>()->beginEditing();
  // Nothing wraps, so the field has to follow the end of the text: first letters fill the view,
  // then 500 blanks push them out.
  input().text(std::string(500, 'm'));
  EXPECT_GT(brightest(), .5f);
  input().text(std::string(500, ' '));
  EXPECT_LT(brightest(), .5f);
  input().entry()->compose("mmm");
  EXPECT_GT(brightest(), .5f) << "the word that a phone's keyboard still works on";
}

TEST(Text, standsStillWhileABlankEndsAFullLine) {
  Screen screen;
  auto& canvas = screen.show(R"(
    <Canvas>
      <Object class="InputField" label="#l" lines="many"><Label id="l" size="36,90" fontSize="20"/></Object>
    </Canvas>)");
  const auto& label = *canvas.findBelow<InputField>()->label;
  canvas.findBelow<InputField>()->beginEditing();
  // At width 36 one and two stand on separate lines; the blank between them hangs over the edge
  // and must not shift the label.
  for (const char* typed : {"one", "\u00A0", "two"}) {
    input().text(typed);
    stepFrame();
    EXPECT_EQ(label.rect().position().x, 0) << typed;
  }
}

TEST(Text, takesNoMoreMemoryHoweverManyLettersAreShown) {
  Screen screen;
  setDevice(std::make_unique<GlDevice>("", 64, 64, true));
  SceneObject::create("camera").add<Camera>().background = {0, 0, 0, 1};
  screen.show("<Canvas referenceSize='64,64'><Label text='剣' fontSize='50'/></Canvas>");
  stepFrame();
  const Bytes shown = device().screen().read().pixels;
  // Holding the textures keeps their addresses from being used again, so a new one can't pass for
  // an old one in the count.
  std::set<std::shared_ptr<Texture>> textures;
  constexpr uint8 kJapanese = 1;
  for (int size = 180; size < 240; ++size) {
    for (uint32 glyph = 1000; glyph < 1010; ++glyph)
      textures.insert(fonts().picture(kJapanese, glyph, size, 0).place.texture);
    // Some of the last ones stay in use, so that the label's letter has to move.
    for (int before = size - 20; before < size; ++before)
      for (uint32 glyph : {1000, 1001}) fonts().picture(kJapanese, glyph, before, 0);
    stepFrame();
    ASSERT_EQ(device().screen().read().pixels, shown) << size;
  }
  EXPECT_LE(textures.size(), 9);
}

}  // namespace
}  // namespace morva
