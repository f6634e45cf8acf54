/*
 * Builds a flat fan of triangles whose colour loses its opacity from the centre to the rim, and
 * blends it over the background.
 */
#include "scenes/lawn.h"

#include "engine/draw/mesh_renderer.h"

namespace morva {

void layLawn(SceneObject& parent, float radius) {
  constexpr int kSides = 48;
  constexpr Color kGrass{.62f, .76f, .42f};
  MeshData disc{.triangles = {{}}};
  disc.positions = {{0, -0.01f, 0}};
  disc.colors = {kGrass};
  // One step more than there are sides repeats the first rim point and closes the circle. Side 48
  // joins points 0, 48 and 49.
  for (uint32 side = 0; side <= kSides; ++side) {
    float angle = float(side) * 2 * kPi / kSides;
    disc.positions.push_back(Vector3{std::sin(angle), 0, std::cos(angle)} * radius);
    disc.colors.push_back(kGrass.withAlpha(0));
    if (side) disc.triangles[0].insert(disc.triangles[0].end(), {0, side, side + 1});
  }
  auto& renderer = SceneObject::create("Ground", &parent).add<MeshRenderer>();
  renderer.mesh = std::make_shared<const Mesh>(std::move(disc));
  renderer.materials = {std::make_shared<Material>(Material{
      .source = BlendFactor::SourceAlpha,
      .destination = BlendFactor::OneMinusSourceAlpha,
      .queue = 0,
  })};
}

}  // namespace morva
