// What the islands ask their builder, and what they tell.
#pragma once
#include "engine/object/kept.h"
#include "engine/task/task.h"

namespace morva {
class SceneObject;
}

namespace morva::IslandWords {

/// Whether the player says yes.
Task<bool> agrees(std::string question, Ref<SceneObject> owner);
/// Goes on when the player has read it.
Task<> tell(std::string keyOrText, Ref<SceneObject> owner);
/// The server hasn't done what it was asked, or hasn't answered.
Task<> tellFailure(Ref<SceneObject> owner);
/// The link to the server is of no use any more. The game goes back to its title.
void returnToTitle();

}  // namespace morva::IslandWords
