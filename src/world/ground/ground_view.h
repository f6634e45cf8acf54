// Shows where one can walk, to see what scripts make of a place.
#pragma once
#include "engine/object/scene_object.h"
#include "world/ground/ground.h"

namespace morva {

/// A grid over each floor, as it is at this moment. Destroy the object to be rid of it.
SceneObject& showGround(const Ground& ground, SceneObject* parent = nullptr);

}  // namespace morva
