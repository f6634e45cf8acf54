// What the game remembers on this device: options, the last login, accepted terms.
#pragma once
#include <atomic>
#include <functional>
#include <future>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/types.h"

namespace morva {

/// Whole numbers, floats and texts by their keys. Asking for a value as another kind than it was
/// set gives the default. The file is readable by its owner alone, for some entries are secrets.
/// When it is damaged, those of the save before it hold.
class Preferences {
 public:
  Preferences();
  ~Preferences() { saveNow(); }

  int32 get(std::string_view key, int32 otherwise) const { return find(key, otherwise); }
  float get(std::string_view key, float otherwise) const { return find(key, otherwise); }
  std::string get(std::string_view key, std::string otherwise) const {
    return find(key, std::move(otherwise));
  }

  void set(std::string_view key, int32 value) { put(key, value); }
  void set(std::string_view key, float value) { put(key, value); }
  void set(std::string_view key, std::string value) { put(key, std::move(value)); }

  bool has(std::string_view key) const { return _values.contains(key); }
  /// Another one whenever a value may have changed: who reads one in each frame can keep it.
  int32 revision() const { return _revision; }
  void remove(std::string_view key);
  void clear();

  /// Writes what has changed, on another thread: nobody waits, however often it is called, as while
  /// a finger moves a slider. Otherwise that happens when the game pauses or ends. What can't be
  /// written, on a full device, is logged and tried again with the next time.
  void save();
  /// The same, but done when it returns. False when it couldn't be written.
  bool saveNow();

 private:
  using Value = std::variant<int32, float, std::string>;
  /// False when there is no such file, or a damaged one.
  bool read(const char* file);
  template <class T>
  T find(std::string_view key, T otherwise) const {
    auto found = _values.find(key);
    const T* value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
  }
  void put(std::string_view key, Value value);
  void finishWriting();
  /// Until there is nothing newer. On the other thread.
  bool writeNext();

  std::map<std::string, Value, std::less<>> _values;
  int32 _revision = 1;
  bool _changed = false;
  std::mutex _turn;
  std::optional<std::string> _next;  // waits for the one before it
  std::atomic<bool> _isWriting = false;
  std::future<bool> _writing;
};

Preferences& preferences();

}  // namespace morva
