// The figures of the account's characters.
#pragma once
#include <vector>

#include "engine/object/kept.h"

namespace morva {
class Vicinage;
}

namespace morva::NativeConnection {

struct AvatarCatalog {
  Ref<Vicinage> avatar;  // belongs to whoever asked
  int16 job = -1;        // for the job catalogue to tell
};
/// New ones of all, in the player's own order.
std::vector<AvatarCatalog> getAvatarCatalogFormNative();

}  // namespace morva::NativeConnection
