/*
 * Pins down the edge cases of the text, line and number helpers: positions count UTF-16 units
 * although the strings hold UTF-8, and each parser has its own idea of bad input.
 */
#include "foundation/text.h"

#include "foundation/lines.h"
#include "foundation/parse.h"

namespace morva {
namespace {

using testing::ElementsAre, testing::Pair;

TEST(Text, countsUtf16Units) {
  // One unit each for a and あ, and two for the emoji, a surrogate pair.
  EXPECT_EQ(textLength("aあ😀"), 4);
  EXPECT_EQ(charAt("aあ😀", 1), u'あ');
  EXPECT_EQ(charAt("aあ😀", 2), u"😀"[0]);
  EXPECT_EQ(charAt("aあ😀", 3), u"😀"[1]);
  EXPECT_THROW(charAt("aあ😀", 4), std::out_of_range);
  EXPECT_EQ(textLength("a\xE3\x81"), 2) << "half a character counts as one";
}

TEST(Text, cutsByUnits) {
  // An end inside the pair, as in {0, 3}, drops the whole emoji. An end before the start, even a
  // negative one, gives an empty text, whereas a negative start throws.
  struct {
    int32 start, end;
    std::string part;
  } cases[] = {
      {0, 4, "aあ😀"}, {1, 2, "あ"}, {0, 3, "aあ"}, {4, 4, ""}, {3, 1, ""}, {0, -1, ""},
  };
  for (auto& c : cases) EXPECT_EQ(substring("aあ😀", c.start, c.end), c.part) << c.start << c.end;
  EXPECT_EQ(substring("aあ😀", 1), "あ😀");
  EXPECT_EQ(shortened("aあ😀", 2), "aあ");
  EXPECT_THROW(substring("abc", 0, 4), std::out_of_range);
  EXPECT_THROW(substring("abc", 4), std::out_of_range);
  EXPECT_THROW(substring("abc", -1, 2), std::out_of_range);
}

TEST(Text, splits) {
  EXPECT_THAT(splitAtAny("a,b;c;", ",;"), ElementsAre("a", "b", "c", ""));
  // The limit counts parts, and the last one keeps its separators.
  EXPECT_THAT(splitAtAny("a,b;c;", ",;", 2), ElementsAre("a", "b;c;"));
  // The bytes of 、 also occur within あ and い, so separators must be matched as whole characters.
  EXPECT_THAT(splitAtAny("あ、い", "、"), ElementsAre("あ", "い"));
  EXPECT_THAT(splitAt("x@@@@y", "@@"), ElementsAre("x", "", "y"));
  EXPECT_THAT(splitAt("x@@@y", "@@"), ElementsAre("x", "@y"));
  EXPECT_EQ(replaced("a@b@", "@", "\n"), "a\nb\n");
}

TEST(Lines, endAsAnySystemEndsThem) {
  EXPECT_THAT(linesOf("a\r\nb\rc\n\nd"), ElementsAre("a", "b", "c", "", "d"));
  // Lines without an equals sign, or with two, are left out; an empty value is kept.
  EXPECT_THAT(settingsOf("a=1\r\nb\nc=1=2\nd="), ElementsAre(Pair("a", "1"), Pair("d", "")));
}

TEST(Parse, takesWholeNumbersStrictly) {
  EXPECT_EQ(valueOf(" -12\n"), -12);
  EXPECT_EQ(valueOf("+7"), 7);
  // 2147483648 is one more than an int32 holds.
  for (auto text : {"", "12a", "1.5", "+-1", "2147483648", "- 1"}) {
    EXPECT_EQ(parseInt(text), std::nullopt) << text;
    EXPECT_THROW(valueOf(text), std::invalid_argument) << text;
  }
  EXPECT_EQ(parseFloat("-1.5e1"), -15.0f);
  for (auto text : {"", "0x10", "nan", "1e99", "1,5"}) EXPECT_EQ(parseFloat(text), std::nullopt);
}

TEST(Parse, readsJustTheDigits) {
  // Signs and points are skipped, not understood, so 1.5 becomes 15.
  EXPECT_EQ(safeParseInt("-12"), 12);
  EXPECT_EQ(safeParseInt("1.5"), 15);
  EXPECT_EQ(safeParseInt("none"), 0);
  EXPECT_THROW(safeParseInt("99999999999999999999"), std::out_of_range);
}

}  // namespace
}  // namespace morva
