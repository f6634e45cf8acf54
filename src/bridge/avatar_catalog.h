// The account's characters in this world.
#pragma once
#include <map>
#include <vector>

#include "engine/base/types.h"

namespace morva {
struct PersonaFigure;
}  // namespace morva

namespace morva::NativeConnection {

int32 GetAvatarSlotmax();  // how many there may be
int32 GetAvatarCount();

/// All of them, in the player's own order.
std::vector<PersonaFigure> sortedAvatars();

/// By uuid. Empty until the answer comes.
std::map<int32, int16> getJobCatalogFromNative();

}  // namespace morva::NativeConnection
