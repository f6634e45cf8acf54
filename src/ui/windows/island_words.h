// What the islands tell when a server fails them.
#pragma once
#include "engine/object/kept.h"
#include "engine/task/task.h"

namespace morva {
class SceneObject;
}

namespace morva::IslandWords {

/// The server hasn't done what it was asked.
Task<> tellFailure(Ref<SceneObject> owner);
/// It hasn't answered.
Task<> tellSilence(Ref<SceneObject> owner);
/// The link to the server is of no use any more. The game goes back to its title.
void returnToTitle();

}  // namespace morva::IslandWords
