// Texts are named by strings, which no compiler compares: these tests do. A word counts as a key
// where it can't be meant as the text itself.
#include <filesystem>
#include <regex>
#include <set>

#include "engine/files/folder.h"
#include "engine/object/scene_object.h"
#include "engine/object/template.h"
#include "foundation/layers.h"
#include "foundation/string_rows.h"
#include "ui/widgets/button_expansion.h"
#include "ui/widgets/toggle_expansion.h"
#include "ui/widgets/translate_text.h"

namespace morva {
namespace {

// The check for bytes below 128 comes first, because isalnum is undefined for the negative values
// a char may hold. Bytes of Japanese text therefore count as no word characters.
bool isWordCharacter(char c) { return c == '_' || (uint8(c) < 128 && std::isalnum(c)); }

/// "close" and "Are_you_sure" do, "Close" and "10 rows" don't.
bool looksLikeKey(std::string_view text) {
  // The test for emptiness guards text[0]. A leading digit rules out "2nd", while "Close" fails
  // because it has neither a small first letter nor an underscore.
  return !text.empty() && std::ranges::all_of(text, isWordCharacter) && !std::isdigit(text[0]) &&
         (std::islower(text[0]) || text.find('_') != text.npos);
}

bool hasText(std::string_view key) {
  // The set is built at the first call and holds views into the keys of kStringRows, whose end is
  // marked by a row with a null key.
  static const auto known = [] {
    std::set<std::string_view> keys;
    for (const auto* row = kStringRows; row->key; ++row) keys.insert(row->key);
    return keys;
  }();
  return known.contains(key);
}

/// Whom a string literal behind `before` is given to: "askInApp(" or "TextList=".
std::string receiver(std::string_view before) {
  // Walks backwards from the literal. depth counts closed brackets whose opening is still to come,
  // so finished calls and lists on the way are skipped. For "k" in askInApp(getRString("j", size)
  // + "\n", {"k" the brace is passed, the inner call goes to depth 1 and back to 0, and the next
  // parenthesis yields "askInApp(".
  int depth = 0;
  bool first = true;  // of its arguments
  for (size_t i = before.size(); i-- > 0;) {
    const char c = before[i];
    if (c == '"') {
      // Moves to the quote that opens this literal; one behind a backslash belongs to its text.
      // Without the jump, brackets and commas inside strings would be counted.
      while (i > 0 && (before[--i] != '"' || (i > 0 && before[i - 1] == '\\'))) {
      }
    } else if (c == ')' || c == '}') {
      ++depth;
    } else if ((c == '(' || c == '{') && depth > 0) {
      // Only a bracket that was closed further right lowers the depth. An opening brace at depth 0
      // surrounds the literal and is passed over, which is how a list leads to its "TextList=".
      --depth;
    } else if (depth == 0 && c == ';') {
      // The statement before has nothing to do with the literal.
      return "";
    } else if (depth == 0 && c == ',') {
      first = false;
    } else if (depth == 0 && (c == '(' || c == '=')) {
      size_t end = i;
      while (end > 0 && std::isspace(before[end - 1])) --end;
      size_t begin = end;
      while (begin > 0 && isWordCharacter(before[begin - 1])) --begin;
      const auto name = before.substr(begin, end - begin);
      // In getRString("a", "x") a comma was crossed on the way from "x", so it is no key. The
      // prefix covers getRStringSplit as well.
      if (!first && name.starts_with("getRString")) return "";  // what fills the text
      // A parenthesis that only groups has no name before it, so the search goes on outwards.
      if (!name.empty()) return std::string(name) + c;
    }
  }
  return "";
}

bool takesKey(const std::string& receiver, std::string_view text) {
  static const std::set<std::string> kOnlyKeys{"getRString(", "getRStringSplit(", "translated("};
  static const std::set<std::string> kAsking{"askInApp(", "tellInApp(", "SetText(", "SetMessage("};
  // These functions accept nothing but keys, so even an argument that looks like plain text is
  // reported, and a misspelt one is found.
  if (kOnlyKeys.contains(receiver)) return true;
  if (!looksLikeKey(text)) return false;
  if (kAsking.contains(receiver) || receiver.starts_with("InAppCreate")) return true;
  // Assignments count by a part of the name: "TextList=" contains "Text", whereas "Name=" contains
  // none of the words.
  return receiver.ends_with('=') &&
         std::ranges::any_of(std::initializer_list<const char*>{"Text", "Title", "Message",
                                                                "message", "Placeholder"},
                             [&](auto* word) { return receiver.find(word) != receiver.npos; });
}

/// The text keys that a source file names.
std::vector<std::string> keysIn(const std::string& file) {
  // Removes only comments that have a line to themselves, since two slashes may also stand inside
  // a string such as an address. The line break before a comment is matched and put back; the one
  // after it is left for the next match.
  static const std::regex comment("(^|\\n) *//[^\\n]*");
  const std::string code = std::regex_replace(file, comment, "\n");
  const std::string_view source = code;
  std::vector<std::string> keys;
  for (size_t open = 0; (open = source.find('"', open)) != source.npos;) {
    size_t close = open + 1;
    // A backslash takes the following character with it, so an escaped quote doesn't close the
    // literal. A line break stops the search too, which confines an unpaired quote to its line.
    while (close < source.size() && source[close] != '"' && source[close] != '\n')
      close += source[close] == '\\' ? 2 : 1;
    // Past this point close + 1 is at most the size of the source, which substr needs in order not
    // to throw.
    if (close >= source.size()) break;
    const auto text = source.substr(open + 1, close - open - 1);
    if (!text.empty() && (source.substr(close + 1).starts_with("_text") ||
                          takesKey(receiver(source.substr(0, open)), text)))
      keys.emplace_back(text);
    open = close + 1;
  }
  return keys;
}

TEST(TextKeys, areFoundInCode) {
  // "x" fills a text, "d" has no receiver before the semicolon, "Some text" contains a space, "i"
  // goes to a name and "m" to a function that takes no keys.
  EXPECT_THAT(keysIn(R"(getRString("a", "x") + getRStringSplit("b"); {"c"_text, "d"}
                        Create({.Title = "e", .TextList = {"f", "Some text", "g_h"}, .Name = "i"});
                        askInApp(getRString("j", size) + "\n", {"k", "l"}, token); read("m");)"),
              testing::ElementsAre("a", "b", "c", "e", "f", "g_h", "j", "k", "l"));
}

TEST(TextKeys, ofTheCodeHaveARow) {
  // Relative to the working directory, which has to be the one that contains src.
  const Folder folder("src");
  for (auto& file : std::filesystem::recursive_directory_iterator("src")) {
    if (file.is_directory()) continue;
    const std::string name = file.path().lexically_relative("src").string();
    for (auto& key : keysIn(folder.readText(name)))
      EXPECT_TRUE(hasText(key)) << name << " uses " << key << ", which has no row in assets/text/";
  }
}

TEST(TextKeys, ofTheTemplatesHaveARow) {
  nameScenesAndLayers();
  for (const std::string folder : {"ui", "objects", "scenes"})
    for (std::string file : assets().list(folder)) {
      if (!file.ends_with(".xml")) continue;
      const std::string name = file.substr(0, file.size() - 4);
      const auto scene = folder == "scenes" ? loadSceneTemplate(name) : nullptr;
      // A lambda can't name itself, so it gets itself as its first parameter to descend into the
      // children.
      auto look = [&](auto& self, SceneObject& object) -> void {
        auto expectKey = [&](const std::string& text) {
          if (looksLikeKey(text))
            EXPECT_TRUE(hasText(text)) << file << ": " << object.path() << " shows " << text
                                       << ", which has no row in assets/text/";
        };
        // A label with useTranslate switched off shows its text as it stands, so no row is
        // expected for it.
        if (auto label = object.find<TranslateText>(); label && label->useTranslate)
          expectKey(label->text), expectKey(label->buttonTextString);
        if (auto button = object.find<ButtonExpansion>()) expectKey(button->buttonTextString);
        if (auto toggle = object.find<ToggleExpansion>()) expectKey(toggle->toggleTextString);
        for (auto& child : object.children()) self(self, *child);
      };
      // The template that loadTemplate returns is a temporary that lasts until the end of this
      // statement, long enough for the whole walk.
      look(look, scene ? *scene : *loadTemplate(name));
    }
}

/// "{0} days" reads "1 days" on some day; "Days: {0}" and "{0} d" always fit. The Japanese word
/// behind a number tells that it counts.
bool countsMany(const std::string& japanese, const std::string& english) {
  // Alternatives rather than a bracket class, because std::regex over char compares single bytes
  // and each of these characters takes several.
  const std::string counter = "(秒|分|時間|日|回|人|匹|個|枚|体|行|列|種|件|連|ポイント|コイン)";
  // \1 demands in the English text the same placeholder that the Japanese counter follows. A slash
  // right before it is exempt, so "{0}/{1} days" passes, and one small word may stand between
  // number and plural. joined catches pieces that are put behind a number elsewhere, such as "日"
  // with " days".
  static const std::regex many("(\\{\\d\\})" + counter +
                               "[^\t]*\t(.*[^/])?\\1 ([a-z]+ )?[a-z]+s\\b[^]*"),
      joined(counter + "[^\t]*\t [a-z]+s\\b[^]*");
  const std::string both = japanese + "\t" + english;
  return std::regex_match(both, joined) || std::regex_search(both, many);
}

TEST(Texts, fitEveryNumber) {
  EXPECT_TRUE(countsMany("残り{0}秒", "{0} seconds left"));
  EXPECT_TRUE(countsMany("日", " days"));
  // {0} has no counter behind it in Japanese, and {1} is followed by "x" without a space.
  EXPECT_FALSE(countsMany("{0}が{1}回", "{0} strikes {1}x"));
  for (const auto* row = kStringRows; row->key; ++row)
    if (std::string_view(row->key) != "types")  // which stands behind 2 and more alone
      EXPECT_FALSE(countsMany(row->texts[0], row->texts[1])) << row->key << ": " << row->texts[1];
}

}  // namespace
}  // namespace morva
