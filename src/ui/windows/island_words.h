// What the islands tell when a server fails them.
#pragma once
#include "engine/object/scene_object.h"
#include "foundation/localized_text.h"
#include "net/deed.h"

namespace morva::IslandWords {

/// The server has refused what it was asked.
Task<> tellRefusal(Ref<SceneObject> owner);
/// Waits no longer than the player may, and says so when the server refuses. False, too, once they
/// have gone on.
Task<bool> isDone(Deed<bool> deed, Ref<SceneObject> owner);
/// It hasn't told what it was asked.
Task<> tellSilence(Ref<SceneObject> owner);
/// It has to know what stands where before the player may go on, and hasn't said that it does.
Task<> tellUnstored(Ref<SceneObject> owner);
/// The link to the server is of no use any more. The game says why, and goes back to its title.
void returnToTitle(const std::string& why = "stall_system_erro"_text);

}  // namespace morva::IslandWords
