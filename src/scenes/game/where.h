// The field and the islands are set up and kept going by the same lists. Some rows belong to one of
// them alone.
#pragma once
#include "engine/object/scene.h"

namespace morva {

enum Where : uint8 { FIELD = 1, ISLAND = 2, ANYWHERE = 3 };

inline bool isHere(Where where) { return where & (activeScene() == "Island" ? ISLAND : FIELD); }

}  // namespace morva
