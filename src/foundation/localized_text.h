// The texts that players read, by their keys, in the game's language. Their rows stand in
// assets/text/; a downloaded file may correct them.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "foundation/fill_text.h"

namespace morva {

/// The key's text, until the language changes; the key itself when there is none.
std::string_view findRString(std::string_view key);
inline std::string getRString(std::string_view key) { return std::string(findRString(key)); }
/// With the arguments in place of {0}, {1} and so on.
template <class... Args>
std::string getRString(std::string_view key, const Args&... arguments) {
  return fillText(findRString(key), arguments...);
}

/// Some texts hold several lines or variants, parted by "@@".
std::vector<std::string> getRStringSplitfromString(std::string_view text);
template <class... Args>
std::vector<std::string> getRStringSplit(std::string_view key, const Args&... arguments) {
  return getRStringSplitfromString(getRString(key, arguments...));
}

/// The texts of several keys, with `connecting` between them but not in front of the first words.
std::string GetLocalizeStringByKeys(const std::vector<std::string>& keys,
                                    std::string_view connecting);

/// Marks a key that stands in a table, so that the tests see whether it has a text.
consteval const char* operator""_text(const char* key, size_t) { return key; }

namespace RegionManager {

struct Hash {
  using is_transparent = void;  // looking up a key copies nothing
  /// As it may throw, for all that the table knows, the table keeps what it gives.
  size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
};
using Strings = std::unordered_map<std::string, std::string, Hash, std::equal_to<>>;

/// Reads <string name="KEY">TEXT</string> at any depth; a later one replaces an earlier one.
/// Throws DataError for what is no such file.
Strings parseStrings(std::string_view xml);

/// Goes back to the texts that came with the game, in the language set now.
void ChangeLanguage();
void merge(Strings corrections);

}  // namespace RegionManager
}  // namespace morva
