// What the clients of the sample world download. Each feature adds its own from a file here, beside
// what it is about:
//
//   Archives food(const Keys&) { return {{"bin.zip", {{"bin/SealFood.dat", bytes("1,2\n")}}}}; }
//   const auto sealedFood = archives<food>();
//   const auto potions = masterRows("ItemMaster", "ItemID|Name|Type\n27004|やくそう|0");
//   const auto stamps = settingLines(SettingsFile::Game, "isUseStamp=1");
//
// An entry or a key that two of them claim stops the program.
#pragma once
#include <array>
#include <string_view>

#include "sampleworld/contents/archives.h"
#include "sampleworld/models/archive.h"

namespace morva::sample {

using Archives = std::map<std::string, Entries>;

/// What players read stands in both languages, as "やくそう~Herb". Such a text fills a line, behind
/// numbers that end with a `,`, or what lies between two `|` or `"`.
enum class Language { Japanese, English };
/// With one half of each of them.
std::string spoken(std::string_view text, Language language);
/// The same in the language that the world speaks.
std::string spoken(std::string_view text);
void speak(Language language);
Language languageSpoken();

enum class SettingsFile {
  Game,    // gameSettings_u: what the operators switched on
  Common,  // common_settings.bin, in common.zip
  Client,  // setting.txt, in setting.zip
};

namespace detail {
void addArchives(Archives (*make)(const Keys& keys));
}

/// Has the build make these. Several features may fill one archive.
template <auto make>
[[nodiscard]] bool archives() {
  detail::addArchives(make);
  return true;
}

/// Rows of a table of the master data: columns first, then a row a line; "|" parts the values. A
/// feature may add rows to another's table, and name the columns that matter to it.
[[nodiscard]] bool masterRows(const char* table, const char* rows);

/// Out of the row that has `id` in the first column; empty, or 0, when there is none.
std::string masterText(const char* table, int32 id, const char* column);
int32 masterNumber(const char* table, int32 id, const char* column);

/// KEY=VALUE lines. "{site}" stands for the address of the web site that the player sees.
[[nodiscard]] bool settingLines(SettingsFile file, const char* lines);

/// Texts that came after the game did: "KEY|Japanese|English|Thai" lines.
[[nodiscard]] bool newTexts(const char* lines);
/// All of them in one language, as clients download them: 0 is Japanese, 1 English, 2 Thai.
std::string newTextsIn(size_t language);

/// All lines of a file.
std::string settingsOf(SettingsFile file);
/// All archives, for the players of each language.
std::array<Archives, 2> allArchives(const Keys& keys);

Bytes bytes(std::string_view text);
/// As the game's older files have it.
Bytes toShiftJis(const std::string& text);
/// The same again undoes it.
Bytes scrambled(std::string_view text, const std::string& key);

}  // namespace morva::sample
