// What an island has beside what it shares with the field.
#pragma once
#include "engine/draw/ray.h"
#include "engine/task/task.h"

namespace morva {

/// Stands the player on the island whose layout the server has told, with all that is there. False
/// when the server doesn't tell what the player has.
Task<bool> enterIsland(CancelToken token);
/// Nobody needs a map there.
void suitHudToIsland();
/// Once a frame, when the player has moved.
void stepIsland();
/// A tap that meant nobody is for what the player stands beside, else for sellers.
void touchIsland(Vector2 pixel, const Ray& sight);
/// What the player stands beside, if anything.
Ref<SceneObject> thingAtHand();
/// The back key: the player lets go of a thing, or looks elsewhere. False when they did neither.
bool goBackOnIsland();

}  // namespace morva
