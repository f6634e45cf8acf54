// A blinded player sees only what is close.
#pragma once
namespace morva {

/// Darkens the field within a second, and gives the light back as slowly.
void SetPlayerStatusFog();

}  // namespace morva
