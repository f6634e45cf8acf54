/*
 * Keeps the entries in a map in memory and writes the whole map as JSON whenever something differs
 * from the last save. The thread that calls save() turns the map into text; only that text crosses
 * to the writing thread, through _next and under _turn, so the map itself needs no lock.
 * finishWriting() brings the result back and marks the map as changed again when the writing
 * failed.
 */
#include "engine/settings/preferences.h"

#include <nlohmann/json.hpp>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"

namespace morva {
namespace {

using nlohmann::json;

// The one before is there for when the newest turns out to be damaged.
constexpr auto kFile = "preferences.json", kBefore = "preferences.before.json",
               kDamaged = "preferences.damaged.json";
Global<Preferences> thePreferences;

bool write(const std::string& text) try {
  NewFile file(dataFolder().path(kFile), NewFile::Readers::OwnerOnly);
  file.write(asBytes(text));
  file.keep(dataFolder().path(kBefore));
  return true;
} catch (const std::exception&) {
  logException(std::current_exception(), "while the preferences were saved");
  return false;
}

}  // namespace

Preferences& preferences() { return *thePreferences; }

Preferences::Preferences() {
  // read() is also false when there is no file; the rename then fails too, and `none` swallows
  // that error.
  if (read(kFile)) return;
  std::error_code none;
  std::filesystem::rename(dataFolder().path(kFile), dataFolder().path(kDamaged), none);
  read(kBefore);
}

bool Preferences::read(const char* file) {
  if (!dataFolder().has(file)) return false;
  try {
    // The whole text is parsed before the first entry is taken over, so a file that can't be
    // parsed adds nothing to what kBefore gives.
    const auto all = json::parse(dataFolder().readText(file)).get<json::object_t>();
    for (const auto& [key, value] : all) {
      if (value.is_number_integer()) _values[key] = value.get<int32>();
      // The number's form keeps its kind: a float 2 is dumped as 2.0 and comes back as a float,
      // not as an int32.
      if (value.is_number_float()) _values[key] = value.get<float>();
      if (value.is_string()) _values[key] = value.get<std::string>();
    }
    return true;
  } catch (const std::exception&) {  // its words may hold a secret
    logError("{} can't be read", file);
    return false;
  }
}

void Preferences::put(std::string_view key, Value value) {
  ++_revision;
  auto [entry, isNew] = _values.try_emplace(std::string(key));
  // A new entry starts as the int32 0, so without isNew a first put() of 0 would look like no
  // change and never be saved.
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

/// Also from what is there in case of damage: some entries were secrets.
void Preferences::clear() {
  _values.clear();
  _changed = true;
  ++_revision;
  saveNow();
  std::error_code none;
  for (const char* file : {kBefore, kDamaged})
    std::filesystem::remove(dataFolder().path(file), none);
}

void Preferences::save() {
  // Picks up the result of a run that has ended, so that a failed one is tried again; during a run
  // this would block.
  if (!_isWriting) finishWriting();
  if (!std::exchange(_changed, false)) return;
  json all = json::object();
  for (const auto& [key, value] : _values)
    std::visit([&](const auto& plain) { all[key] = plain; }, value);
  {
    std::lock_guard lock(_turn);
    // Invalid UTF-8 in a text is replaced, where the strict handler would throw.
    _next = all.dump(1, ' ', false, json::error_handler_t::replace);
    // A running writer takes the newest text next: if B and then C arrive while A is being
    // written, B is skipped.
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
        // Cleared under the same lock that found _next empty, so a save() either leaves its text
        // to this run or starts another.
        _isWriting = false;
        return isWritten;
      }
    }
    isWritten = write(*text);
  }
}

bool Preferences::saveNow() {
  save();
  finishWriting();
  return !_changed;
}

void Preferences::finishWriting() {
  if (_writing.valid() && !_writing.get()) _changed = true;
}

}  // namespace morva
