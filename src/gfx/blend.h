// How models mix with what lies behind them.
#pragma once
#include "engine/base/types.h"

namespace morva {
struct Material;

/// Scene files count so. NONE hides what lies behind, whatever the alpha.
enum class Blend : int32 { NONE = -1, ALPHA = 64, ALPHA_ADD, MODULATE, MODULATE_X2, REPLACE };

void setBlend(Material& material, Blend blend);

}  // namespace morva
