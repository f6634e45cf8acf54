// What lasts as long as the process, of which each of the account's characters has their own.
#pragma once
#include <map>

#include "engine/base/global.h"
#include "state/customer.h"

namespace morva {

/// A Global that is the played character's: PerCharacter<std::vector<Writing>> writings;
template <class T>
class PerCharacter {
 public:
  T& operator*() { return (*_all)[customer().loginAvatarUuid]; }
  T* operator->() { return &**this; }
  /// None before the first use: for clean-up that must not make it again.
  T* existing() { return _all.existing() ? &**this : nullptr; }

 private:
  Global<std::map<int32, T>> _all;
};

}  // namespace morva
