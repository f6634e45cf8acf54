// Answers of the master database that menus and the field want again and again.
#pragma once
#include <unordered_map>

#include "state/master/db_access.h"

namespace morva::master {

/// Knows each answer from its second question on, "there is none" included, until the area changes.
template <class Key, class Value>
class Remembered {
 public:
  template <class Ask>
  Value get(const Key& key, Ask ask) {
    if (uint64 edition = DBAccess::Instance().edition(); edition != _edition) {
      _known.clear();
      _edition = edition;
    }
    if (auto known = _known.find(key); known != _known.end()) return known->second;
    return _known.emplace(key, ask()).first->second;
  }

 private:
  std::unordered_map<Key, Value> _known;
  uint64 _edition = 0;
};

}  // namespace morva::master
