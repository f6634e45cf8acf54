#include "engine/draw/mesh.h"

#include <stdexcept>

namespace morva {

Bounds Bounds::around(const std::vector<Vector3>& points) {
  if (points.empty()) return {};
  Bounds box{points[0], points[0]};
  for (Vector3 p : points) {
    box.low = {std::min(box.low.x, p.x), std::min(box.low.y, p.y), std::min(box.low.z, p.z)};
    box.high = {std::max(box.high.x, p.x), std::max(box.high.y, p.y), std::max(box.high.z, p.z)};
  }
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
  for (auto& influence : _data.boneWeights)
    for (size_t i = 0; i < 4; ++i)
      if (influence.weights[i] > 0 && influence.bones[i] >= _data.bindPoses.size())
        throw std::out_of_range(
            fmt::format("bone {} of {}", influence.bones[i], _data.bindPoses.size()));
}

}  // namespace morva
