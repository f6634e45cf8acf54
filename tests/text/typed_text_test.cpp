/*
 * Cleans typed texts for names, chat and searches, checks room passwords and writes amounts with
 * units. Which characters go depends on the use.
 */
#include "text/typed_text.h"

#include "foundation/setting.h"
#include "text/amounts.h"

namespace morva {
namespace {

TEST(TypedText, isCleanedForItsUse) {
  // A name loses its inner blanks, while chat keeps them and loses tabs, line ends and the blanks
  // in front.
  EXPECT_EQ(Trim2(" a b\u3000c\t\n", TRIM_NAME), "abc");
  EXPECT_EQ(Trim2("\u3000a b\tc\n", TRIM_CHAT), "a bc");
  EXPECT_EQ(Trim2(" a", TRIM_CHAT, false), " a");
  EXPECT_EQ(Trim2("a,b", TRIM_PARTNER), "a，b");
  EXPECT_EQ(Trim3(" a\u0085b\u00A0c\u00ADd\uFEFFé "), "abcdé");
  // The emoji takes four bytes in UTF-8 and is replaced; the kana takes three and stays.
  EXPECT_EQ(RemoveUTF8MoreThan3Bytes("あ😀b", " "), "あ b");
  EXPECT_EQ(searchWord("red\u00A0potion\u00A0"), "red potion");
  EXPECT_TRUE(mentions("Red Potion", "red po") && mentions("red", "") && !mentions("red", "ad"));
  EXPECT_EQ(wordNormalization("a \nb\r\nc"), "abc");
}

TEST(TypedText, aRoomsPasswordHasFourDigits) {
  EXPECT_TRUE(CheckValidGroupChatRoomPassword("0000"));
  for (auto other : {"123", "12345", "12a4", "１２"})
    EXPECT_FALSE(CheckValidGroupChatRoomPassword(other)) << other;
}

TEST(Amounts, areWrittenWithUnits) {
  EXPECT_EQ(convertRezuvNumstring(123456789), "1億2345万6789");
  EXPECT_EQ(convertRezuvNumstring(0), "0");
  // Empty groups are left out and zeros in front of a group aren't written, so 036 becomes 36G.
  // INT64_MIN has no positive counterpart in int64, so its sign can't simply be turned.
  std::pair<int64, const char*> cases[] = {
      {1234567, "1M234K567"},
      {1000, "1K"},
      {999, "999"},
      {-2500, "-2K500"},
      {INT64_MIN, "-9223372T36G854M775K808"},
  };
  for (auto [value, text] : cases) EXPECT_EQ(parseKMGTNumstring(value), text);
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  EXPECT_EQ(convertRezuvNumstring(1234567), "1,234,567");
}

}  // namespace
}  // namespace morva
