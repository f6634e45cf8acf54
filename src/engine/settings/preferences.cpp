#include "engine/settings/preferences.h"

#include <nlohmann/json.hpp>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"

namespace morva {
namespace {

using nlohmann::json;

constexpr auto kFile = "preferences.json";
Global<Preferences> thePreferences;

bool write(const std::string& text) try {
  dataFolder().writeText(kFile, text, NewFile::Readers::OwnerOnly);
  return true;
} catch (const std::exception&) {
  logException(std::current_exception(), "while the preferences were saved");
  return false;
}

}  // namespace

Preferences& preferences() { return *thePreferences; }

Preferences::Preferences() {
  if (!dataFolder().has(kFile)) return;
  try {
    const json all = json::parse(dataFolder().readText(kFile));
    for (const auto& [key, value] : all.items()) {
      if (value.is_number_integer()) _values[key] = value.get<int32>();
      if (value.is_number_float()) _values[key] = value.get<float>();
      if (value.is_string()) _values[key] = value.get<std::string>();
    }
  } catch (const std::exception&) {  // its words may hold a secret
    logError("the preferences can't be read: beginning without any");
  }
}

void Preferences::put(std::string_view key, Value value) {
  ++_revision;
  auto [entry, isNew] = _values.try_emplace(std::string(key));
  _changed |= isNew || entry->second != value;
  entry->second = std::move(value);
}

void Preferences::remove(std::string_view key) {
  auto found = _values.find(key);
  if (found == _values.end()) return;
  _values.erase(found);
  ++_revision;
  _changed = true;
}

void Preferences::clear() {
  _changed |= !_values.empty();
  _values.clear();
  ++_revision;
}

void Preferences::save() {
  if (!_isWriting) finishWriting();
  if (!std::exchange(_changed, false)) return;
  json all = json::object();
  for (const auto& [key, value] : _values)
    std::visit([&](const auto& plain) { all[key] = plain; }, value);
  {
    std::lock_guard lock(_turn);
    _next = all.dump(1, ' ', false, json::error_handler_t::replace);
    if (_isWriting) return;
    _isWriting = true;
  }
  finishWriting();  // it may have ended just now
  _writing = std::async(std::launch::async, [this] { return writeNext(); });
}

bool Preferences::writeNext() {
  for (bool isWritten = true;;) {
    std::optional<std::string> text;
    {
      std::lock_guard lock(_turn);
      text = std::exchange(_next, std::nullopt);
      if (!text) {
        _isWriting = false;
        return isWritten;
      }
    }
    isWritten = write(*text);
  }
}

void Preferences::saveNow() {
  save();
  finishWriting();
}

void Preferences::finishWriting() {
  if (_writing.valid() && !_writing.get()) _changed = true;
}

}  // namespace morva
