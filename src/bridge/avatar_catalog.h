// The account's characters in this world.
#pragma once
#include <map>
#include <vector>

#include "engine/object/kept.h"

namespace morva {
class Morva_Avatar;
class Vicinage;
struct PersonaFigure;
}  // namespace morva

namespace morva::NativeConnection {

int32 GetAvatarSlotmax();  // how many there may be
int32 GetAvatarCount();

/// All of them, in the player's own order.
std::vector<PersonaFigure> sortedAvatars();

struct AvatarCatalog {
  Ref<Vicinage> avatar;  // belongs to whoever asked
  int16 job = -1;        // for the job catalogue to tell
};
/// New figures of them, in the same order.
std::vector<AvatarCatalog> getAvatarCatalogFormNative();

/// By uuid. Empty until the answer comes.
std::map<int32, int16> getJobCatalogFromNative();

}  // namespace morva::NativeConnection
