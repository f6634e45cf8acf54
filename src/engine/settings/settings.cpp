/*
 * Holds all settings as texts in one map, filled at construction from a single source and open to
 * later additions through read() and set(). The lookups differ in how they treat a missing key:
 * text() and number() fall back to a default, needed() throws.
 */
#include "engine/settings/settings.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <stdexcept>

#include "engine/base/global.h"
#include "engine/base/trimmed.h"
#include "engine/files/folder.h"

namespace morva {
namespace {

Global<Settings> theSettings;

}  // namespace

Settings& settings() { return *theSettings; }

Settings::Settings() {
  // The variable wins: when it is set, the asset isn't looked at. With neither, the map starts
  // empty.
  if (const char* file = std::getenv("MORVA_SETTINGS"))
    readFile(file);
  else if (assets().has("settings"))
    read(assets().readText("settings"));
}

void Settings::read(std::string_view lines) {
  while (!lines.empty()) {
    // Without a last line break, find() gives npos: for "A=1" end becomes 3, and the cut below
    // takes 3 characters instead of 4.
    auto end = std::min(lines.find('\n'), lines.size());
    auto line = trimmed(lines.substr(0, end));
    lines.remove_prefix(std::min(end + 1, lines.size()));
    auto equals = line.find('=');
    // An empty line has no equals sign, so line[0] is never read from one.
    if (equals == line.npos || line[0] == '#') continue;
    set(trimmed(line.substr(0, equals)), std::string(trimmed(line.substr(equals + 1))));
  }
}

void Settings::readFile(const std::filesystem::path& file) {
  // A bare file name has no parent path; made absolute, it has a folder to open.
  const auto place = std::filesystem::absolute(file);
  read(Folder(place.parent_path()).readText(place.filename().string()));
}

void Settings::set(std::string_view key, std::string value) {
  _values.insert_or_assign(std::string(key), std::move(value));
}

std::string Settings::text(std::string_view key, std::string_view otherwise) const {
  auto found = _values.find(key);
  return found == _values.end() ? std::string(otherwise) : found->second;
}

int32 Settings::number(std::string_view key, int32 otherwise) const {
  std::string value = text(key);
  int32 number{};
  auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
  // The number must fill the whole text: "80x" gives `otherwise`, as do an empty text and one too
  // large for int32.
  return error == std::errc() && end == value.data() + value.size() ? number : otherwise;
}

const std::string& Settings::needed(std::string_view key) const {
  auto found = _values.find(key);
  if (found == _values.end()) throw std::runtime_error(fmt::format("setting {} is missing", key));
  return found->second;
}

}  // namespace morva
