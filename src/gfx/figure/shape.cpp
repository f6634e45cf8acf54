/*
 * Builds a drawable mesh from a figure's file and places its bones for a frame. The constructor
 * first works out each bone at rest in the figure's space, since Vertices needs that to take
 * points out of their bones, then sorts faces into parts that can each be drawn with one material.
 * Parts and the mesh's triangle lists share their indices. pose later walks the same bones,
 * parents first.
 */
#include "gfx/figure/shape.h"

#include "gfx/figure/mtra.h"
#include "gfx/place_by_matrix.h"

namespace morva {
namespace {

constexpr uint32 kMostVertices = 65535;
constexpr uint8 kCutOut = 1, kBlending = 6;  // an attribute's bits

// Gives a vertex one copy for each place of the picture that its faces pin it to.
class Vertices {
 public:
  Vertices(const MCMbac& model, const std::vector<Matrix4>& rest) : _copies(model.vertices.size()) {
    data.positions.reserve(model.vertices.size());
    for (auto& vertex : model.vertices) {
      data.positions.push_back(
          rest[vertex.bone].point({float(vertex.x), float(vertex.y), float(vertex.z)}));
      // Each vertex hangs fully on one bone; the other three weights are 0.
      data.boneWeights.push_back({
          {vertex.bone},
          {1, 0, 0, 0},
      });
    }
    data.coords[0].resize(data.positions.size());
  }

  // Walks the chain of copies that starts at the file's vertex until one is unused or has this
  // texel. If vertex 5 is pinned to (0, 0) and then to (8, 0), the second corner gets a copy, and
  // later corners at (8, 0) find that copy again.
  uint32 at(MCMbac::Corner corner) {
    constexpr int kMostCopies = 1000;  // each is looked through for every corner
    uint32 vertex = corner.vertex;
    Vector2 texel{float(corner.u), float(corner.v)};
    for (int copies = 0; _copies[vertex].used && data.coords[0][vertex] != texel; ++copies) {
      if (copies == kMostCopies) throw DataError("a vertex at too many places of its picture");
      // copy lets _copies grow. The right side is evaluated first, so the left side is looked up
      // in the grown list; a reference taken earlier would dangle.
      if (!_copies[vertex].next) _copies[vertex].next = copy(vertex);
      vertex = _copies[vertex].next;
    }
    _copies[vertex].used = true;
    data.coords[0][vertex] = texel;
    return vertex;
  }

  MeshData data;

 private:
  struct Copy {
    bool used = false;
    // 0 can mean none because index 0 is a vertex from the file and so is never a copy.
    uint32 next = 0;  // none
  };

  uint32 copy(uint32 vertex) {
    auto made = uint32(data.positions.size());
    if (made >= kMostVertices) throw DataError("a figure with too many vertices");
    data.positions.push_back(Vector3(data.positions[vertex]));
    data.boneWeights.push_back(BoneWeights(data.boneWeights[vertex]));
    data.coords[0].push_back({});
    _copies.push_back({});
    return made;
  }

  std::vector<Copy> _copies;
};

}  // namespace

FigureShape FigureShape::read(ByteView mbac) { return FigureShape(readMbac(mbac)); }

FigureShape::FigureShape(const MCMbac& model) : isSolid(model.isSolid) {
  std::vector<Matrix4> rest;
  for (auto& [parent, matrix] : model.bones) {
    // The parent is earlier in the list, so its matrix is ready.
    rest.push_back(parent < 0 ? matrix : rest[size_t(parent)] * matrix);
    bones.push_back({parent, matrix, rest.back().inverse()});
  }

  Vertices vertices(model, rest);
  auto face = model.faces.begin();
  for (size_t material = 0; material < model.materials.size(); ++material) {
    std::array<size_t, 8> submeshes{};  // by the attribute's lowest bits; one more than the index
    // Stops at the last face even if the materials claim more.
    auto left = std::min(model.materials[material], size_t(model.faces.end() - face));
    for (; left > 0; --left, ++face) {
      // One part for each mix of cut-out and blending within a material: attributes 1 and 5 make
      // two parts, and 0 still means that the part has to be made.
      auto& submesh = submeshes[face->attribute & (kCutOut | kBlending)];
      if (!submesh) {
        parts.push_back({face->attribute, uint8(std::min<size_t>(material, 255))});
        vertices.data.triangles.emplace_back();
        submesh = parts.size();
      }
      for (auto corner : face->corners)
        vertices.data.triangles[submesh - 1].push_back(vertices.at(corner));
    }
  }
  for (auto& bone : bones) vertices.data.bindPoses.push_back(bone.fromRest);
  mesh = std::make_shared<Mesh>(std::move(vertices.data));
}

void FigureShape::pose(const MCMtra* motion, int32 action, float frame, std::span<Matrix4> result,
                       const Matrix4& place) const {
  // Gives where the bones are, without fromRest. Since parents come first, result[parent] already
  // holds its own motion, and children inherit it.
  for (size_t i = 0; i < std::min(bones.size(), result.size()); ++i) {
    const auto& [parent, rest, fromRest] = bones[i];
    const Matrix4& from = parent < 0 ? place : result[size_t(parent)];
    if (motion && i == 0) {
      // The first bone goes through a matrix of its own, so that a mirroring is judged from rest
      // and motion alone, before `place` comes in.
      result[i] = from * unturnedIfMirrored(rest * motion->pose(action, 0, frame));
      continue;
    }
    result[i] = from * rest;
    if (motion) motion->move(result[i], action, int32(i), frame);
  }
}

// Both questions look at the file's attributes alone; what a FigureLook forces doesn't show here.
bool FigureShape::isUsedAlphaTest() const {
  return std::ranges::any_of(parts, [](auto& part) { return part.attribute & kCutOut; });
}
bool FigureShape::isUseAlphaBlend() const {
  return std::ranges::any_of(parts, [](auto& part) { return part.attribute & kBlending; });
}

}  // namespace morva
