// The player's friends.
#pragma once
#include "engine/base/types.h"

namespace morva {

void FriendInvite(int32 user);
/// The player strikes somebody off: they are gone at once, and back if the server refuses it.
void FriendRemove(int32 user);

}  // namespace morva
