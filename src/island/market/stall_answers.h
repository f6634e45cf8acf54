// What players read of the server's answers about stalls.
#pragma once
#include "engine/object/scene_object.h"
#include "net/requests/stall.h"

namespace morva {

/// Why the server refuses: a text's key; null when it doesn't, or gives no reason that is known.
/// `forMoney` stands for NO_MONEY, which tells owners and customers different things.
const char* stallRefusal(const Reply<ResultPacket>& answer, const char* forMoney);

/// Waits for what a stall's owner asked, and says why when the server refuses. When there is
/// something wrong with the server, the game goes back to its title, and whoever asked goes no
/// further.
Task<bool> isAgreed(StallAnswer question, Ref<SceneObject> owner);

}  // namespace morva
