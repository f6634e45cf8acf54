// Things that are kept by name as long as somebody uses them, and a while longer.
#pragma once
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/base/types.h"

namespace morva {

namespace detail {
class CacheBase {
 public:
  virtual size_t dropUnused() = 0;

 protected:
  CacheBase();
  ~CacheBase();
};
}  // namespace detail

/// Drops what only caches still hold, and tells how many things that were.
size_t collectUnused();

template <class T>
class Cache final : detail::CacheBase {
 public:
  /// None when it isn't here.
  std::shared_ptr<T> find(const std::string& name) const {
    auto found = _entries.find(name);
    return found == _entries.end() ? nullptr : found->second;
  }
  /// Also for a none that was put, which stays until unused things are dropped.
  bool contains(const std::string& name) const { return _entries.contains(name); }
  void put(const std::string& name, std::shared_ptr<T> value) { _entries[name] = std::move(value); }
  void clear() { _entries.clear(); }
  size_t dropUnused() override {
    return std::erase_if(_entries, [](auto& entry) { return entry.second.use_count() <= 1; });
  }

 private:
  std::unordered_map<std::string, std::shared_ptr<T>> _entries;
};

}  // namespace morva
