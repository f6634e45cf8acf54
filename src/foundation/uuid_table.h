// Things that the server numbers, in the order of their coming, each found at once by its uuid.
#pragma once
#include <vector>

#include "foundation/number_index.h"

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
    const uint32 place = _places.find(uuid);
    return place == NumberIndex::NOWHERE ? nullptr : &_entries[place].thing;
  }
  const T* find(int32 uuid) const { return const_cast<UuidTable*>(this)->find(uuid); }
  bool contains(int32 uuid) const { return find(uuid); }

  /// In place of whatever had the uuid before.
  T& set(int32 uuid, T thing) {
    if (T* known = find(uuid)) return *known = std::move(thing);
    _places.add(uuid, uint32(_entries.size()));
    return _entries.emplace_back(Entry{uuid, std::move(thing)}).thing;
  }
  /// It keeps its place. Whatever had the new uuid before goes.
  void rename(int32 from, int32 to) {
    if (from == to || !contains(from)) return;
    remove(to);
    _entries[_places.find(from)].uuid = to;
    count();
  }
  void remove(int32 uuid) {
    const uint32 place = _places.find(uuid);
    if (place == NumberIndex::NOWHERE) return;
    _entries.erase(_entries.begin() + place);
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
    for (uint32 place = 0; place < _entries.size(); ++place)
      _places.add(_entries[place].uuid, place);
  }

  std::vector<Entry> _entries;
  NumberIndex _places;
};

}  // namespace morva
