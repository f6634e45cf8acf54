// What the player can spend in the guild's shop.
#pragma once
#include "engine/observe/observable.h"

namespace morva {

struct PrivateGuildPoint {
  Observable<int32> value = 0;

  void atLogin() { value = 0; }
};

}  // namespace morva
