#include "sampleworld/contents/contents.h"

#include <unicode/unistr.h>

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
  static Added all;
  return all;
}

}  // namespace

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

Archives allArchives(const Keys& keys) {
  Archives all;
  for (auto make : added().archives)
    for (auto& [name, entries] : make(keys)) {
      all[name].merge(entries);
      if (!entries.empty())
        throw std::logic_error(name + " has two entries " + entries.begin()->first);
    }
  return all;
}

Bytes bytes(std::string_view text) { return {text.begin(), text.end()}; }

Bytes scrambled(std::string_view text, const std::string& key) {
  Bytes result = bytes(text);
  for (size_t i = 0; i < result.size(); ++i) result[i] ^= uint8(key[i % key.size()]);
  return result;
}

Bytes toShiftJis(const std::string& text) {
  const auto units = icu::UnicodeString::fromUTF8(text);
  Bytes result(size_t(units.length()) * 2);
  const int32 length = units.extract(0, units.length(), reinterpret_cast<char*>(result.data()),
                                     uint32(result.size()), "windows-31j");
  result.resize(size_t(length));
  return result;
}

}  // namespace morva::sample
