// The bulky records of a scene file: pixels, vertices, triangles and the bones' hold on them.
#pragma once
#include <span>

#include "engine/base/bytes.h"
#include "engine/draw/image.h"
#include "engine/draw/mesh.h"

namespace morva::m3g {

/// A few bytes can ask for a lot of geometry: what a file unfolds to has an end.
class Budget {
 public:
  void spend(uint64 items) {
    if (items > _left) throw DataError("more geometry than any model has");
    _left -= items;
  }

 private:
  uint64 _left = 1'000'000;
};

struct VertexArray {
  int components = 0, size = 0;  // numbers of a vertex, bytes of a number
  std::vector<int16> values;
  size_t vertices() const { return values.size() / size_t(components); }
};

/// Names the arrays that hold a mesh's vertices.
struct VertexBuffer {
  struct Scaled {
    int array = -1;
    Vector3 bias;
    float scale = 1;
  };
  Color color;  // of all, where no array gives colors
  Scaled positions;
  int colors = -1;
  std::array<Scaled, 2> coords;
};

/// None for an image that the game should paint on: it never does.
std::shared_ptr<const Image> readImage(ByteReader& bytes);
VertexArray readVertexArray(ByteReader& bytes);
/// Triangle strips, unfolded to three indices a triangle.
std::vector<uint32> readStrips(ByteReader& bytes, Budget& budget);
MeshData decodeVertices(const VertexBuffer& buffer, std::span<const VertexArray> arrays);

/// Gathers how bones pull a mesh's vertices. Bone 0 is the mesh itself and holds what no other
/// does.
class SkinBuilder {
 public:
  SkinBuilder(size_t vertices, Budget& budget) : _vertices(vertices), _budget(budget) {}
  /// A bone pulls a run of vertices. Its weight is the one that it came with first.
  void pull(int node, uint32 firstVertex, uint32 vertices, uint32 weight);
  const std::vector<int>& bones() const { return _bones; }
  /// Each vertex's first four bones that matter.
  std::vector<BoneWeights> weights() const;

 private:
  struct Run {
    size_t bone, first, last;
  };
  size_t _vertices;
  Budget& _budget;
  std::vector<int> _bones;
  std::vector<float> _weights;  // of each bone
  std::vector<Run> _runs;
};

}  // namespace morva::m3g
