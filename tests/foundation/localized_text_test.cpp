/*
 * Checks the texts shown to players: looking them up by key, correcting them from a downloaded
 * file, changing the language, and filling in arguments. Parsed strings are merged over the loaded
 * ones and last until the language is loaded again. Keys without a text come back as they are,
 * which makes gaps visible instead of fatal.
 */
#include "foundation/localized_text.h"

#include <filesystem>

#include "engine/base/bytes.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "foundation/setting.h"
#include "foundation/string_rows.h"
#include "sampleworld/web/web_server.h"
#include "tests/foundation/frames.h"

namespace morva {
namespace {

using testing::ElementsAre;

struct LocalizedText : Frames {};

TEST_F(LocalizedText, aDownloadedFileCorrectsTheTexts) {
  EXPECT_EQ(getRString("chara_id_format", 12), "ID:12");
  // The later of two equal names wins, tags inside a text vanish while their content stays, and
  // entities are decoded.
  RegionManager::merge(RegionManager::parseStrings(R"(<?xml version="1.0"?><resources><group>
      <string name="chara_id_format">old</string>
      <string name="chara_id_format">No. <b>&lt;{0}&gt;</b></string>
      <string name="brand_new">x@@{0}@@</string></group></resources>)"));
  EXPECT_EQ(getRString("chara_id_format", 12), "No. <12>");
  // The text is split at @@ after filling; the empty part behind the last @@ is kept.
  EXPECT_THAT(getRStringSplit("brand_new", "{0}"), ElementsAre("x", "{0}", ""));
  // Keys that the file does not mention keep their texts.
  EXPECT_EQ(getRString("chara_id_format_add_space", 1), " ID:1");
  EXPECT_EQ(GetLocalizeStringByKeys({"brand_new", "no_such_key"}, "/"), "x@@{0}@@/no_such_key");
  RegionManager::ChangeLanguage();
  // Loading the language again drops what was merged, so the key itself comes back.
  EXPECT_EQ(getRString("brand_new"), "brand_new");
}

TEST_F(LocalizedText, findsATextHoweverDeepItLies) {
  // A parser or destructor that calls itself once per level would run out of stack at this depth.
  constexpr size_t kDeep = 500'000;
  std::string opened, closed;
  for (size_t i = 0; i < kDeep; ++i) opened += "<b>", closed += "</b>";
  auto texts =
      RegionManager::parseStrings("<string name='a'>" + opened + "x" + closed + "</string>");
  EXPECT_EQ(texts["a"], "x");
}

TEST_F(LocalizedText, refusesWhatIsNoFileOfTexts) {
  for (auto xml : {"closed for today", "<string name='a'>", "<r><string>text</string></r>"})
    EXPECT_THROW(RegionManager::parseStrings(xml), DataError) << xml;
  // The entity points to a file on the machine. Its reference must stay as plain text.
  auto strings = RegionManager::parseStrings(
      "<!DOCTYPE r [<!ENTITY e SYSTEM 'file:///etc/hostname'>]><r><string "
      "name='a'>&e;</string></r>");
  EXPECT_EQ(strings["a"], "&e;") << "files are not read in";
}

TEST_F(LocalizedText, hasThreeLanguages) {
  for (auto language :
       {Setting::LANGUAGE_JAPAN, Setting::LANGUAGE_ENGLISH, Setting::LANGUAGE_THAILAND}) {
    // Each language starts from fresh globals, so no texts of the one before are left over.
    resetGlobals();
    Setting::SetAppLanguage(language);
    EXPECT_EQ(getRString("chara_id_format", 5), "ID:5");
  }
  Setting::SetAppLanguage(3);
  // 3 is none of the languages. It must be refused before the loaded texts are replaced.
  EXPECT_THROW(RegionManager::ChangeLanguage(), std::invalid_argument);
  EXPECT_EQ(getRString("chara_id_format", 5), "ID:5") << "the old texts stay";
}

TEST(FillText, replacesOnceAndLiterally) {
  // The text is gone through once: the {1} brought in by the first argument is not filled again.
  EXPECT_EQ(fillText("{1}{0}{1}", "{1}", "b"), "b{1}b");
  EXPECT_EQ(fillText("{0} {2} {x} {", 1, 2), "1 {2} {x} {");
  // Positive widths align right and negative ones left. A text longer than its width is not cut.
  EXPECT_EQ(fillText("{0,3}|{0,-3}|{1,2}", 7, "日本語"), "  7|7  |日本語");
}

TEST(FillText, showsNumbersByPatterns) {
  struct {
    const char* pattern;
    double value;
    const char* text;
  } cases[] = {
      {"{0:00}", 7, "07"},          {"{0:D2}", -7, "-07"},   {"{0:#,0}s", 1234567, "1,234,567s"},
      {"{0:N0}", 999, "999"},       {"{0:#,0}", 0, "0"},     {"{0:F2}", 1.005e3, "1005.00"},
      {"{0:0.##}", 2.5, "2.5"},     {"{0:###.#}", 12, "12"}, {"{0:X2}", 10, "0A"},
      {"{0:#,0}", -1000, "-1,000"},
  };
  for (auto& c : cases) {
    // Whole values are passed as integers, as D2 and X2 need them; so 1.005e3 reaches F2 as 1005.
    EXPECT_EQ(fillText(c.pattern, int64(c.value) == c.value ? TextArgument(int64(c.value))
                                                            : TextArgument(c.value)),
              c.text);
  }
  EXPECT_EQ(fillText("{0:F2} {0:0.##} {0:N1}", -1234.567), "-1234.57 -1234.57 -1,234.6");
}

}  // namespace
}  // namespace morva
