// A manager that may not be there: if (auto effects = existing<EffectManager>()) ...
#pragma once
#include "engine/object/singleton.h"

namespace morva {

/// Who is registered. Unlike Instance() it never searches, so it may be asked at any time.
template <class Manager>
Ref<Manager> existing() {
  Ref<Manager> found;
  Manager::TryGetInstance(found, /*fastMode=*/true);
  return found;
}

}  // namespace morva
