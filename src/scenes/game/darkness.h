// A blinded player sees only what is close.
#pragma once
#include "presentation/script/fog.h"

namespace morva {

/// That of the player, which skills begin.
FogEffect& playerFog();
/// Darkens the field within a second, and gives the light back as slowly.
void SetPlayerStatusFog();
/// What comes after the field is clear.
void endDarkness();

}  // namespace morva
