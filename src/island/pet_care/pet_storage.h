// Pets that live elsewhere: how many there is room for, and what it costs to send another one.
#pragma once
#include "engine/object/kept.h"
#include "engine/task/task.h"

namespace morva {
class SceneObject;
}

namespace morva::PetStorage {

/// Asks who is there. False when the server doesn't tell.
Task<bool> load(CancelToken token);
int32 size();
bool isFull();

/// Whether the player wants to send this pet there, and can. Else they read why not.
Task<bool> agrees(int32 pet, bool withTicket, Ref<SceneObject> owner);
/// One of the bag's. 0 when there is none.
int32 ticket();
int32 tickets();

}  // namespace morva::PetStorage
