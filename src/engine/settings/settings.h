// What a deployment decides: hosts, ports, keys, passwords.
//
// They come as lines KEY=VALUE from the file that MORVA_SETTINGS names, or else from the asset
// `settings`; a world that runs inside the process gives its own. Never write a value to the log.
#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/base/types.h"

namespace morva {

class Settings {
 public:
  Settings();

  /// Takes over every line KEY=VALUE; a later one replaces an earlier one. Empty lines and those
  /// that begin with # say nothing.
  void read(std::string_view lines);
  /// The lines of a file that the person who runs the game names.
  void readFile(const std::filesystem::path& file);
  void set(std::string_view key, std::string value);

  bool has(std::string_view key) const { return _values.contains(key); }
  std::string text(std::string_view key, std::string_view otherwise = "") const;
  /// `otherwise` too when the value is no whole number that fits.
  int32 number(std::string_view key, int32 otherwise = 0) const;
  /// Throws an error that names the key when there is no such setting.
  const std::string& needed(std::string_view key) const;

 private:
  std::map<std::string, std::string, std::less<>> _values;
};

Settings& settings();

}  // namespace morva
