/*
 * Checks a mesh's lists once, when it is made, and derives its box and the balls around what each
 * bone moves. The lengths are checked before the bone loop, which uses one index for both weights
 * and positions.
 */
#include "engine/draw/mesh.h"

#include <optional>
#include <stdexcept>

namespace morva {

Bounds Bounds::around(const std::vector<Vector3>& points) {
  if (points.empty()) return {};
  // Starts at a point, not at zero, or the box would always contain the origin.
  Bounds box{points[0], points[0]};
  for (Vector3 point : points) box.include(point);
  return box;
}

Mesh::Mesh(MeshData data) : _data(std::move(data)), _bounds(Bounds::around(_data.positions)) {
  size_t vertices = _data.positions.size();
  for (size_t size : {_data.colors.size(), _data.coords[0].size(), _data.coords[1].size(),
                      _data.boneWeights.size()})
    if (size && size != vertices)
      throw std::invalid_argument(fmt::format("{} entries for {} vertices", size, vertices));
  for (auto& list : _data.triangles) {
    if (list.size() % 3) throw std::invalid_argument("a triangle without three corners");
    for (uint32 index : list)
      if (index >= vertices)
        throw std::out_of_range(fmt::format("vertex {} of {}", index, vertices));
  }

  // A bone that no vertex gives weight to stays without a box, and so gets no reach.
  std::vector<std::optional<Bounds>> moved(_data.bindPoses.size());
  for (size_t vertex = 0; vertex < _data.boneWeights.size(); ++vertex) {
    auto& [bones, weights] = _data.boneWeights[vertex];
    Vector3 point = _data.positions[vertex];
    for (size_t i = 0; i < 4; ++i) {
      // Slots without weight are skipped before the check, so their bone number may be anything.
      if (weights[i] <= 0) continue;
      if (bones[i] >= moved.size())
        throw std::out_of_range(fmt::format("bone {} of {}", bones[i], moved.size()));
      auto& box = moved[bones[i]];
      if (!box) box = Bounds{point, point};
      box->include(point);
    }
  }
  // The radius is half the box's diagonal: a box of 2 x 2 x 1 has the diagonal 3 and the radius
  // 1.5.
  for (size_t bone = 0; bone < moved.size(); ++bone)
    if (const auto& box = moved[bone])
      _reaches.push_back({uint16(bone), box->center(), length(box->size()) / 2});
}

}  // namespace morva
