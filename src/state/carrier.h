// Who carries the bag, as far as its lists depend on it. The player says so here; until then nobody
// wears anything.
#pragma once
#include <functional>

#include "engine/base/global.h"
#include "engine/base/types.h"

namespace morva {

struct Carrier {
  std::function<bool(int32 uuid)> isEquipItem = [](int32) { return false; };
};

inline Global<Carrier> theCarrier;
inline Carrier& carrier() { return *theCarrier; }

}  // namespace morva
