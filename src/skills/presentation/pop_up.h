// Words that leap up over somebody whom a skill strengthens.
#pragma once
#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

enum class PopUp { RageUp, RageDown };
void showPopUp(PopUp which, Vector3 at, int32 delay);

}  // namespace morva
