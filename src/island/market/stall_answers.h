// What players read of the server's answers about stalls.
#pragma once
#include <functional>
#include <optional>

#include "engine/object/scene_object.h"
#include "net/requests/stall.h"

namespace morva {

/// Why the server refuses: a text's key; null when it doesn't, or gives no reason that is known.
/// `forMoney` stands for NO_MONEY, which tells owners and customers different things.
const char* stallRefusal(const ResultPacket& answer, const char* forMoney);

/// Waits for what a stall's owner asked, and says why when the server refuses. When there is
/// something wrong with the server, the game goes back to its title, and whoever asked goes no
/// further. None when the player has gone on: the log tells then by that name what came of it, and
/// `late` hears that there is something to read anew.
Task<std::optional<bool>> isAgreed(StallAnswer question, const char* name, Ref<SceneObject> owner,
                                   std::function<void()> late = {});

}  // namespace morva
