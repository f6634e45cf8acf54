// Things that the server numbers, in the order of their coming, each found at once by its uuid.
#pragma once
#include <boost/unordered/unordered_flat_map.hpp>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// for (auto& [uuid, thing] : table). Adding and removing moves things about.
template <class T>
class UuidTable {
 public:
  struct Entry {
    int32 uuid;
    T thing;
  };

  /// Null when there is none.
  T* find(int32 uuid) {
    const auto found = _places.find(uuid);
    return found == _places.end() ? nullptr : &_entries[found->second].thing;
  }
  const T* find(int32 uuid) const { return const_cast<UuidTable*>(this)->find(uuid); }
  bool contains(int32 uuid) const { return _places.contains(uuid); }

  /// In place of whatever had the uuid before.
  T& set(int32 uuid, T thing) {
    const auto [place, isNew] = _places.try_emplace(uuid, uint32(_entries.size()));
    if (!isNew) return _entries[place->second].thing = std::move(thing);
    return _entries.emplace_back(Entry{uuid, std::move(thing)}).thing;
  }
  /// It keeps its place. Whatever had the new uuid before goes.
  void rename(int32 from, int32 to) {
    if (from == to || !contains(from)) return;
    remove(to);
    const uint32 place = _places.at(from);
    _places.erase(from);
    _places[to] = place;
    _entries[place].uuid = to;
  }
  void remove(int32 uuid) {
    const auto found = _places.find(uuid);
    if (found == _places.end()) return;
    _entries.erase(_entries.begin() + found->second);
    count();
  }
  template <class Condition>
  void removeIf(Condition condition) {
    if (std::erase_if(_entries, condition)) count();
  }
  void clear() { _entries.clear(), _places.clear(); }

  size_t size() const { return _entries.size(); }
  bool empty() const { return _entries.empty(); }
  auto begin() { return _entries.begin(); }
  auto end() { return _entries.end(); }
  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }

 private:
  void count() {
    _places.clear();
    for (uint32 place = 0; place < _entries.size(); ++place) _places[_entries[place].uuid] = place;
  }

  std::vector<Entry> _entries;
  boost::unordered_flat_map<int32, uint32> _places;
};

}  // namespace morva
