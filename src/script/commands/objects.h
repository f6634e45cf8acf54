// What scripts have placed into the field, by its number.
#pragma once
#include "presentation/script/script_effect_manager.h"

namespace morva {

constexpr int32 kMostObjects = 2000;

/// Null for none.
inline ScriptObject* objectOf(int32 setNo) {
  const auto effects = ScriptEffectManager::Instance();
  return effects && setNo >= 0 && setNo < kMostObjects ? effects->findEffectBySetNo(setNo)
                                                       : nullptr;
}

}  // namespace morva
