// Shows a height map as a grid that lies on the ground, to see where one can walk.
#pragma once
#include <string>

#include "engine/draw/mesh.h"
#include "engine/object/scene_object.h"

namespace morva {

class BitmapLoader;

/// Walls are red, what only the camera passes is yellow, ground is green.
MeshData heightMapMesh(const BitmapLoader& bitmap);
SceneObject& showHeightMap(const BitmapLoader& bitmap, std::string name,
                           SceneObject* parent = nullptr);

}  // namespace morva
