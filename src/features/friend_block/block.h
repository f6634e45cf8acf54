// Blocks players whom the player doesn't want to hear any more. Each is true once somebody is
// blocked; the player has read why not, else.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva {

Task<bool> blockPlayer(int32 uuid, std::string name, bool isWholeAccount, CancelToken token = {});
/// Once the player has seen who it is and agrees. Mostly it is the whole account.
Task<bool> registerPlayer(int32 uuid, Ref<SceneObject> menu, CancelToken token,
                          bool isWholeAccount = true);
/// The same for a character whose ID the player types.
Task<bool> registerCharacterID(Ref<SceneObject> menu, CancelToken token);

}  // namespace morva
