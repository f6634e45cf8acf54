// Shapes made of triangles.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/base/types.h"
#include "engine/draw/device_copy.h"
#include "engine/math/color.h"
#include "engine/math/matrix.h"

namespace morva {

/// The box around some points.
struct Bounds {
  Vector3 low, high;
  void include(Vector3 p) {
    low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
  }
  static Bounds around(const std::vector<Vector3>& points);
  Vector3 center() const { return (low + high) / 2; }
  Vector3 size() const { return high - low; }
};

/// How bones move a vertex. Weights are taken as they are; their sum should be 1.
struct BoneWeights {
  std::array<uint16, 4> bones{};
  std::array<float, 4> weights{1, 0, 0, 0};
};

/// What a mesh is made of. A list that isn't empty has one entry a position.
struct MeshData {
  std::vector<Vector3> positions;
  std::vector<Color> colors;                   // white where there are none
  std::array<std::vector<Vector2>, 2> coords;  // of the textures, counted from their top left
  std::vector<BoneWeights> boneWeights;
  /// For each bone the matrix from the mesh's space to the bone's, in the pose of the positions.
  std::vector<Matrix4> bindPoses;
  /// One list a submesh, three positions' indices a triangle. The side that
  /// cross(b - a, c - a) points to is the front.
  std::vector<std::vector<uint32>> triangles;
};

/// Never changes: whoever needs another shape makes another mesh. Any thread may.
class Mesh {
 public:
  /// std::out_of_range for an index without a position or a bone without a bind pose,
  /// std::invalid_argument for lists of different lengths.
  explicit Mesh(MeshData data);

  const MeshData& data() const { return _data; }
  const Bounds& bounds() const { return _bounds; }
  /// The ball around what a bone moves, at rest; a bone that moves nothing has none.
  struct Reach {
    uint16 bone;
    Vector3 middle;
    float radius;
  };
  const std::vector<Reach>& reaches() const { return _reaches; }
  size_t submeshes() const { return _data.triangles.size(); }
  bool skinned() const { return !_data.boneWeights.empty(); }

 private:
  friend class GlCopies;
  MeshData _data;
  Bounds _bounds;
  std::vector<Reach> _reaches;
  mutable std::unique_ptr<DeviceCopy> _onDevice;
};

}  // namespace morva
