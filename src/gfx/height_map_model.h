// Shows a height map as a grid that lies on the ground, to see where one can walk.
#pragma once
#include <functional>
#include <string>

#include "engine/draw/mesh.h"
#include "engine/object/scene_object.h"

namespace morva {

class BitmapLoader;

/// The number of a cell: it says how high it lies.
using CellLevel = std::function<int32(int32 x, int32 z)>;

/// Walls are red, what only the camera passes is yellow, ground is green.
MeshData heightMapMesh(int32 width, int32 height, const CellLevel& level);
MeshData heightMapMesh(const BitmapLoader& bitmap);
SceneObject& showHeightMap(MeshData mesh, std::string name, SceneObject* parent = nullptr);

}  // namespace morva
