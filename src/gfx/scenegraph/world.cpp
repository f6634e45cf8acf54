/*
 * Sums up a loaded world from the appearances of its shapes' parts: whether something lets the
 * background through, and how far each appearance reaches.
 */
#include "gfx/scenegraph/world.h"

namespace morva::m3g {

bool World::isUseAlpha() const {
  auto lets = [&](int place) {
    if (place < 0) return false;
    const Appearance& appearance = appearances[size_t(place)];
    // ALPHA is also the default blend, so without the first test an appearance that names no
    // compositing mode would count as see-through.
    return appearance.hasCompositing &&
           (appearance.blend == Blend::ALPHA || appearance.blend == Blend::ALPHA_ADD);
  };
  return std::any_of(shapes.begin(), shapes.end(), [&](const Shape& shape) {
    return std::any_of(shape.appearances.begin(), shape.appearances.end(), lets);
  });
}

void World::measure() {
  constexpr Vector3 kViewpoint{0, 100, 0};
  auto farthest = [](float low, float high, float from) {
    // Takes the farther end: 20 to 50 seen from 100 gives max(80, 50) = 80, squared 6400. The
    // three axes add up to the box's farthest corner, in the mesh's own coordinates.
    float distance = std::max(std::abs(low - from), std::abs(high - from));
    return distance * distance;
  };
  for (const Shape& shape : shapes)
    for (size_t part = 0; part < shape.appearances.size(); ++part) {
      if (shape.appearances[part] < 0) continue;
      const MeshData& data = shape.mesh->data();
      std::vector<Vector3> corners;
      for (uint32 index : data.triangles[part]) corners.push_back(data.positions[index]);
      auto [low, high] = Bounds::around(corners);
      float& distance = appearances[size_t(shape.appearances[part])].distance;
      // Parts that share an appearance leave it the greatest of their distances.
      distance = std::max(distance, farthest(low.x, high.x, kViewpoint.x) +
                                        farthest(low.y, high.y, kViewpoint.y) +
                                        farthest(low.z, high.z, kViewpoint.z));
    }
}

}  // namespace morva::m3g
