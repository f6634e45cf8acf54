/*
 * Checks how typed text is searched for banned words and long runs of digits, how names are judged
 * and how spellings are converted. Tests that need lists of their own load them through the
 * fixture, which runs the reading task frame by frame, and then compare each text with its masked
 * form. The lists and the rules lie outside the fixture, and string_searchNGWord() also remembers
 * digits from one text to the next. The order of the calls is therefore part of what many tests
 * check.
 */
#include "sampleworld/models/words.h"

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "text/banned_words.h"
#include "text/conversions.h"
#include "text/spelling_variants.h"
#include "text/word_check.h"

namespace morva {
namespace {

using testing::ElementsAre;

// The flag is worked out from the same word, so a word without letters, digits or kana, such as
// "#%&", comes back as its own single variant.
std::vector<std::string> variants(const std::string& word) {
  return ConvertStr(word, getConvertFlag(word));
}

struct Words : testing::Test {
  Words() { clock().stop(); }

  /// Reads lists of words that are parted by line ends.
  static bool read(std::map<std::string, std::string> archive) {
    // Holds its own copy of the archive, so the task can ask for files at any frame. A name that
    // isn't there gives no value, which differs from an empty file: ban() passes "" for lists that
    // are present but hold nothing.
    auto entry = [archive](const std::string& name) -> std::optional<Bytes> {
      auto found = archive.find(name);
      if (found == archive.end()) return {};
      return Bytes(found->second.begin(), found->second.end());
    };
    // The reading goes on only as frames pass, so they are stepped here until it ends. The result
    // tells whether the lists are complete, not merely that the task is done.
    auto task = ReadNGWordAsync(entry);
    while (!task.done()) stepFrame();
    return bannedWords().complete;
  }
  // Puts a byte order mark before the first word, so tests that ban a word at the head of the list
  // also show that the mark isn't taken as part of it. A failed ASSERT leaves this function, but
  // the test that called it goes on.
  static void ban(const std::string& banned, const std::string& safe = "") {
    ASSERT_TRUE(read({
        {"ng/ng_word.dat", "\uFEFF" + banned},
        {"ng/ng_word_jp.dat", ""},
        {"safe/safe_word.dat", safe},
        {"safe/safe_word_jp.dat", ""},
    }));
  }
};

TEST_F(Words, haveVariantsInAFixedOrder) {
  EXPECT_THAT(variants("ab"), ElementsAre("ａｂ", "AB", "ＡＢ", "ab"));
  EXPECT_THAT(variants("ばら"), ElementsAre("ばら", "バラ", "ヴァラ", "ヴぁら"));
  EXPECT_THAT(variants("ﾊﾞﾗ"), ElementsAre("ﾊﾞﾗ", "バラ", "ばら"));
  // Four forms of the letter times two widths of the question mark give eight variants, with the
  // last character changing fastest.
  EXPECT_THAT(variants("a?"), ElementsAre("ａ?", "ａ？", "A?", "A？", "Ａ?", "Ａ？", "a?", "a？"));
  EXPECT_EQ(variants("Ab").size(), 15u);
  EXPECT_THAT(variants("#%&"), ElementsAre("#%&"));
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  EXPECT_THAT(variants("12"), ElementsAre("12", "ⅠⅡ", "１２", "III"));
}

TEST_F(Words, searchesFindNamesByAnyVariant) {
  // One flag serves both words, so it is taken from a text that holds the Latin letters and the
  // kana together.
  uint16 flag = getConvertFlag("sword ばら");
  EXPECT_TRUE(isSplitIndex("Sword of バラ", {"sword", "ばら"}, flag));
  // One word found isn't enough: "sword" is there, but no variant of "ばら" is.
  EXPECT_FALSE(isSplitIndex("Sword of ゆり", {"sword", "ばら"}, flag));
}

TEST_F(Words, areMaskedAsTyped) {
  // The order of the list counts: "ab" comes before "abc", so "xABCx" keeps its C. The dot in
  // "a.b" is a plain character, the \r before a line end is dropped, and the empty line must not
  // match. A safe word shields the banned one inside it, as "snarkberry" does "snark".
  ban("ab\nabc\na.b\r\nばるぐ\n\n*\nsnark\nboo jum", "snarkberry");
  std::pair<const char*, const char*> cases[] = {
      {"xABCx", "x**Cx"},          {"a.b axb", "*** axb"},
      {"バルグ", "***"},           {"snarkberry snark", "snarkberry *****"},
      {"ＳＮＡＲＫ", "*****"},     {"fine * words", "fine * words"},
      {"boo\u00A0jum", "*******"},
  };
  for (auto [typed, shown] : cases) EXPECT_EQ(convertNGWordStr(typed), shown) << typed;
}

TEST_F(Words, ofTheSampleWorldGoOutMasked) {
  std::map<std::string, std::string> archive;
  for (auto& [name, bytes] : sample::wordArchive())
    archive[name] = std::string(bytes.begin(), bytes.end());
  ASSERT_TRUE(read(archive));
  std::pair<const char*, const char*> cases[] = {
      {"ＳＮＡＲＫ", "*****"},
      {"バルグ", "***"},
      {"snarkberry", "snarkberry"},
      {"090-1234-5678", "***-****-****"},
  };
  for (auto [typed, shown] : cases) EXPECT_EQ(string_searchNGWord(typed), shown) << typed;
}

TEST_F(Words, anIncompleteArchiveIsReadAgain) {
  // With one list of the four the reading is incomplete. One function then leaves the text as it
  // is, while the other masks the whole of it until a later reading succeeds.
  EXPECT_FALSE(read({{"ng/ng_word.dat", "abc"}}));
  EXPECT_EQ(convertNGWordStr("abc"), "abc");
  EXPECT_EQ(string_searchNGWord("abc"), "***");
  ban("xyz");
  EXPECT_EQ(string_searchNGWord("abc xyz"), "abc ***");
}

TEST_F(Words, areFoundHoweverTheyAreWritten) {
  // In these cases 8 digits are masked and 7 are not, whether written as figures, kanji or kana
  // readings: イチニサンシゴロクナナハチ is 8 digits in 13 characters, hence 13 stars. Separators between
  // masked characters stay. The half-width ｶﾞ is two characters, of which the first is masked.
  ban("abc\nガ", "abcd");
  wordCheckRules().patterns = false;
  std::pair<const char*, const char*> cases[] = {
      {"xABCx", "x***x"},
      {"a-b c", "*-* *"},
      {"abcd abc", "abcd ***"},
      {"ｶﾞ", "*ﾞ"},
      {"090 1234-5678", "*** ****-****"},
      {"1234567 apples", "1234567 apples"},
      {"イチニサンシゴロクナナハチ", "*************"},
      {"イチニサン", "イチニサン"},
      {"一二三四五六七ハチ!", "*********!"},
      {"\uE63E\uE640\uE63E\uE63E\uE63E.", "\uE63E\uE640\uE63E\uE63E\uE63E."},
      {"\uE63E\uE640\uE63E\uE63E\uE63E \uE63E", "***** *"},
      {"สวัสดี", "สวัสดี"},
  };
  for (auto [typed, shown] : cases) {
    // Ends any run of digits left by the case before, so that each case counts from zero.
    string_searchNGWord("clear");
    EXPECT_EQ(string_searchNGWord(typed), shown) << typed;
  }
  wordCheckRules().isGameMaster = [] { return true; };
  EXPECT_EQ(string_searchNGWord("abc"), "abc");
}

TEST_F(Words, aNumberMayGoOnInTheNextText) {
  EXPECT_EQ(string_searchNGWord("1234567"), "1234567");
  // The eighth digit in a row, counted on from the text before. Just the new text can still be
  // masked.
  EXPECT_EQ(string_searchNGWord("8"), "*");
  // Letters end the run. The next texts then count 3, 4 and 1 digits, so the last one reaches 8.
  EXPECT_EQ(string_searchNGWord("hello"), "hello");
  EXPECT_EQ(string_searchNGWord("イチ 12"), "イチ 12");
  EXPECT_EQ(string_searchNGWord("345ロク"), "345ロク");
  EXPECT_EQ(string_searchNGWord("7"), "*") << "readings stay in their places";
}

TEST_F(Words, aNameStandsAlone) {
  string_searchNGWord("1234");
  // Were names part of the run, 1234 and 2026 would make 8 digits. Asking twice shows that a name
  // isn't remembered either.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(mayBeNamed("2026"));
  EXPECT_TRUE(isPresentable("2027"));
  EXPECT_FALSE(isPresentable("12345678"));
  EXPECT_EQ(string_searchNGWord("5678"), "****") << "what is said goes on all the same";
}

TEST_F(Words, lookAlikesAreMaskedOnDemand) {
  EXPECT_EQ(string_searchNGWord("abc.com"), "abc.com");
  wordCheckRules().symbolCharacters = true;
  EXPECT_EQ(string_searchNGWord("abc.com"), "abc****");
  // Spaces within the look-alike are masked too: the dot, three letters and two spaces make six
  // stars.
  EXPECT_EQ(string_searchNGWord("X .C\u00A0O M"), "X ******");
}

TEST_F(Words, staffNamesAreReserved) {
  EXPECT_TRUE(CheckIfContainsGMWord("GMTaro"));
  EXPECT_FALSE(CheckIfContainsGMWord("gmtaro"));
  EXPECT_FALSE(CNCheckCharCreateWord("g m"));
  // Upper or lower case makes no difference here, unlike in CheckIfContainsGMWord(). The letters
  // inside a longer word, as in "Sigma", are allowed, and so is the time zone.
  for (auto name : {"gm club", "TheGM", "GMs", "運営の友"}) EXPECT_FALSE(mayBeNamed(name)) << name;
  for (auto name : {"Sigma", "ENIGMA", "運だめし", "From 20:00 GMT.", "8pm gmt"})
    EXPECT_TRUE(mayBeNamed(name) && isPresentable(name)) << name;
}

TEST(Conversions, changeWidthAndKana) {
  // A kana and its voice mark join into one character where such a character exists. ン has none,
  // so the mark after it stays.
  EXPECT_EQ(HanToZenForKKana(u"ｶﾞｷﾞﾊﾟﾝﾞｰ"), u"ガギパンﾞー");
  EXPECT_EQ(ZenToHanForKKana(u"ガギパンーヴ漢"), u"ｶﾞｷﾞﾊﾟﾝｰｳﾞ漢");
  EXPECT_EQ(KanaToHiragana(u"ヴァヶ月"), u"ゔぁけ月");
  EXPECT_EQ(BtoV(u"ﾊﾞﾗ"), u"ｳﾞｧﾗ");
  // "10" is taken as a pair and gives X, while in "20" the 2 is turned alone and the 0 stays.
  EXPECT_EQ(ArabicNumToRomanNum(u"20 10"), u"II0 X");
  EXPECT_EQ(readingOf("ﾊﾞﾗのソード+1"), "ばらのそーど＋1");
}

}  // namespace
}  // namespace morva
