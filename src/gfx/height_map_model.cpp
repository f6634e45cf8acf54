/*
 * Turns a grid of cell levels into one coloured mesh and shows it as a see-through layer. A bitmap
 * takes the same path, the low byte of each pixel being its level. Colours sit on the corners, and
 * their alpha counts only through the blending that showHeightMap sets up.
 */
#include "gfx/height_map_model.h"

#include "engine/draw/mesh_renderer.h"
#include "gfx/bitmap_loader.h"

namespace morva {

MeshData heightMapMesh(int32 width, int32 height, const CellLevel& levelOf) {
  constexpr Color kWall{1, 0, 0, .95f}, kCameraOnly{1, .92156863f, .015686275f, .95f},
      kGround{0, 1, 0, .25f};
  MeshData mesh{.triangles = {{}}};
  for (int32 z = 0; z <= height; ++z)
    for (int32 x = 0; x <= width; ++x) {
      // The last row and column of corners have no cell of their own and take the level of the
      // nearest one, so both sizes must be at least 1.
      const int32 level = levelOf(std::min(x, width - 1), std::min(z, height - 1));
      // A lower level lies higher: 0 gives 25.61, 255 gives 0.11.
      mesh.positions.push_back({float(x), 0.1f * float(256 - level) + 0.01f, float(z)});
      mesh.colors.push_back(level == 0 ? kWall : level == 1 ? kCameraOnly : kGround);
    }
  for (int32 z = 0; z < height; ++z)
    for (int32 x = 0; x < width; ++x) {
      // With a width of 2 the first cell has here 0 and below 3, hence the triangles 3, 0, 1 and
      // 3, 1, 4.
      uint32 here = uint32(z * (width + 1) + x), below = here + uint32(width) + 1;
      mesh.triangles[0].insert(mesh.triangles[0].end(),
                               {below, here, here + 1, below, here + 1, below + 1});
    }
  return mesh;
}

MeshData heightMapMesh(const BitmapLoader& bitmap) {
  return heightMapMesh(bitmap.GetWidth(), bitmap.GetHeight(),
                       [&](int32 x, int32 z) { return int32(bitmap.GetPixel(x, z) & 255); });
}

SceneObject& showHeightMap(MeshData mesh, std::string name, SceneObject* parent) {
  auto& object = SceneObject::create(std::move(name), parent);
  object.setLocalScale({-1, 1, 1});  // the game's x runs against the scene's
  auto& renderer = object.add<MeshRenderer>();
  renderer.mesh = std::make_shared<const Mesh>(std::move(mesh));
  renderer.materials = {std::make_shared<Material>(Material{
      .depthTest = DepthTest::Always,
      .source = BlendFactor::SourceAlpha,
      .destination = BlendFactor::OneMinusSourceAlpha,
      .fog = false,
      .queue = 9999,
  })};
  return object;
}

}  // namespace morva
