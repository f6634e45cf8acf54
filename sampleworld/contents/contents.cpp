/*
 * Gathers what the sample world's features register and turns it into archives in two languages.
 * addArchives, settingLines and newTexts fill the one Added; allArchives later runs each stored
 * maker in Japanese and, if needed, again in English. Texts pass through spoken, which keeps one
 * half of each Japanese~English piece and notes in hasChosen that there was a choice.
 */
#include "sampleworld/contents/contents.h"

#include <unicode/unistr.h>

#include <atomic>
#include <set>
#include <sstream>
#include <stdexcept>

namespace morva::sample {
namespace {

struct Added {
  std::vector<Archives (*)(const Keys&)> archives;
  std::map<SettingsFile, std::map<std::string, std::string>> settings;
  std::vector<std::vector<std::string>> texts;  // each with its key, and in the three languages
};
Added& added() {
  // Made at the first call, so registering works while other files' constants are still being
  // initialised, in whatever order.
  static Added all;
  return all;
}

std::atomic<Language> theLanguage = Language::Japanese;
std::atomic<bool> hasChosen;  // between two halves, since it was set to false

/// Of a line such as "1,0,text".
size_t behindNumbers(std::string_view line) {
  // Steps over each number that a comma follows: for "1,0,text" begin goes from 0 to 2 to 4. In
  // "12 men" no comma follows, so it stays 0.
  size_t begin = 0;
  for (size_t end; (end = line.find_first_not_of("0123456789", begin)) != line.npos &&
                   end > begin && line[end] == ',';)
    begin = end + 1;
  return begin;
}

void merge(Archives& all, Archives more) {
  for (auto& [name, entries] : more) {
    // Entries whose names are already there stay behind in the source, so whatever is left is a
    // clash.
    all[name].merge(entries);
    if (!entries.empty())
      throw std::logic_error(name + " has two entries " + entries.begin()->first);
  }
}

}  // namespace

void speak(Language language) { theLanguage = language; }
Language languageSpoken() { return theLanguage; }
std::string spoken(std::string_view text) { return spoken(text, theLanguage); }

std::string spoken(std::string_view text, Language language) {
  constexpr std::string_view kEnds = "|\"\n";
  std::string result;
  while (!text.empty()) {
    const size_t length = std::min(text.find_first_of(kEnds), text.size());
    const auto piece = text.substr(0, length);
    if (const size_t middle = piece.find('~'); middle != piece.npos) {
      hasChosen = true;
      const size_t begin = behindNumbers(piece);
      result += piece.substr(0, begin);
      result += language == Language::Japanese ? piece.substr(begin, middle - begin)
                                               : piece.substr(middle + 1);
    } else {
      result += piece;
    }
    if (length < text.size()) result += text[length];
    // Skips the end mark too, but doesn't go beyond the text when the last piece has none.
    text.remove_prefix(std::min(length + 1, text.size()));
  }
  return result;
}

void detail::addArchives(Archives (*make)(const Keys&)) { added().archives.push_back(make); }

bool settingLines(SettingsFile file, const char* lines) {
  std::istringstream text(lines);
  for (std::string line; std::getline(text, line);) {
    const auto key = line.substr(0, line.find('='));
    if (!added().settings[file].emplace(key, line).second)
      throw std::logic_error("two features of the sample world set " + key);
  }
  return true;
}

bool newTexts(const char* lines) {
  std::istringstream text(lines);
  for (std::string line; std::getline(text, line);) {
    auto& parts = added().texts.emplace_back();
    std::istringstream row(line);
    for (std::string part; std::getline(row, part, '|');) parts.push_back(part);
    // A key and three texts. The last must not be empty, as getline gives no part after a final
    // '|'.
    if (parts.size() != 4) throw std::logic_error("no text in three languages: " + line);
  }
  return true;
}

std::string newTextsIn(size_t language) {
  std::string file = "<resources>\n";
  for (auto& parts : added().texts)
    file += "<string name=\"" + parts[0] + "\">" + parts[language + 1] + "</string>\n";
  return file + "</resources>\n";
}

std::string settingsOf(SettingsFile file) {
  std::string lines;
  for (auto& [key, line] : added().settings[file]) lines += line + '\n';
  return lines.empty() ? "\n" : lines;
}

std::array<Archives, 2> allArchives(const Keys& keys) {
  std::array<Archives, 2> all;
  auto& [japanese, english] = all;
  for (auto make : added().archives) {
    speak(Language::Japanese);
    hasChosen = false;
    auto made = make(keys);
    speak(Language::English);
    // If the Japanese run met no '~', its result serves for English too; a maker that only asks
    // languageSpoken would go unnoticed. made is copied here, so it may be moved only afterwards.
    merge(english, hasChosen ? make(keys) : made);  // pictures take their time
    merge(japanese, std::move(made));
  }
  return all;
}

Bytes bytes(std::string_view text) {
  const auto said = spoken(text);
  return {said.begin(), said.end()};
}

Bytes scrambled(std::string_view text, const std::string& key) {
  Bytes result = bytes(text);
  // The key repeats and must not be empty; the same step done again restores the text.
  for (size_t i = 0; i < result.size(); ++i) result[i] ^= uint8(key[i % key.size()]);
  return result;
}

Bytes toShiftJis(const std::string& text) {
  const auto units = icu::UnicodeString::fromUTF8(spoken(text));
  // windows-31j takes at most 2 bytes for a UTF-16 unit: "aあ" has 2 units, gets room for 4 bytes
  // and uses 3.
  Bytes result(size_t(units.length()) * 2);
  const int32 length = units.extract(0, units.length(), reinterpret_cast<char*>(result.data()),
                                     uint32(result.size()), "windows-31j");
  result.resize(size_t(length));
  return result;
}

}  // namespace morva::sample
