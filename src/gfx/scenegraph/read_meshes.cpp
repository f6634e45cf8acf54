/*
 * Decodes vertices and triangles and hangs the finished meshes on nodes. Arrays and strips wait in
 * the reader's lists until a mesh record names them. mesh() reads what all mesh records begin
 * with, fills a MeshData and appends a shape; the two-argument add() then builds the Mesh, puts it
 * on that shape and adds the node. A skin's weights and bind poses go in between these two steps,
 * as the Mesh is constant afterwards.
 */
#include "gfx/scenegraph/record_reader.h"

namespace morva::m3g {

int Reader::triangleStripArray() {
  object3D();
  return append(_strips, readStrips(_bytes, _budget));
}

int Reader::vertexArray() {
  object3D();
  return append(_vertexArrays, readVertexArray(_bytes));
}

int Reader::vertexBuffer() {
  object3D();
  VertexBuffer buffer;
  buffer.color = color();
  buffer.color.a = _bytes.byte() / 255.f;
  buffer.positions.array = reference(VERTEXARRAY);
  buffer.positions.bias = vector();
  buffer.positions.scale = real();
  reference(VERTEXARRAY);  // normals: models are drawn unlit
  buffer.colors = reference(VERTEXARRAY);
  // A unit takes 20 bytes: 4 for the reference, 12 for the bias and 4 for the scale. Units that
  // don't fit into coords are read but not kept.
  size_t units = _bytes.count(number(), 20);
  for (size_t unit = 0; unit < units; ++unit) {
    VertexBuffer::Scaled coordinates{.array = reference(VERTEXARRAY)};
    coordinates.bias = vector();
    coordinates.scale = real();
    if (unit < buffer.coords.size()) buffer.coords[unit] = coordinates;
  }
  if (buffer.positions.array < 0) throw DataError("vertices without positions");
  return append(_vertexBuffers, buffer);
}

/// What all meshes begin with.
Node Reader::mesh(MeshData& data) {
  Node self = node();
  int buffer = reference(VERTEXBUFFER);
  if (buffer < 0) throw DataError("a mesh without vertices");
  data = decodeVertices(_vertexBuffers[size_t(buffer)], _vertexArrays);
  _budget.spend(data.positions.size());
  Shape shape{.hasVertexColors = _vertexBuffers[size_t(buffer)].colors >= 0};
  for (size_t left = _bytes.count(number(), 8); left > 0; --left) {
    int strips = reference(TRIANGLESTRIPARRAY);
    // Without strips the part still gets an empty list, because triangles and appearances are
    // looked up with the same index, as in World::measure().
    data.triangles.push_back(strips < 0 ? std::vector<uint32>{} : _strips[size_t(strips)]);
    _budget.spend(data.triangles.back().size() / 3);
    shape.appearances.push_back(reference(APPEARANCE));
  }
  self.shape = append(_world->shapes, std::move(shape));
  return self;
}

int Reader::add(Node node, MeshData data) {
  // Turns a logic error from building the mesh into DataError, which readScene() declares for
  // damaged files.
  try {
    _world->shapes[size_t(node.shape)].mesh = std::make_shared<const Mesh>(std::move(data));
  } catch (const std::logic_error& error) {
    throw DataError(error.what());
  }
  return add(std::move(node));
}

int Reader::plainMesh() {
  MeshData data;
  Node self = mesh(data);
  return add(std::move(self), std::move(data));
}

int Reader::morphingMesh() {
  int self = plainMesh();
  for (size_t left = _bytes.count(number(), 8); left > 0; --left) {
    reference(VERTEXBUFFER);  // only the first shape is shown
    real();
  }
  return self;
}

int Reader::skinnedMesh() {
  MeshData data;
  Node self = mesh(data);
  int skeleton = reference(GROUP);
  if (skeleton < 0) throw DataError("a skin without bones");
  SkinBuilder skin(data.positions.size(), _budget);
  for (size_t left = _bytes.count(number(), 16); left > 0; --left) {
    int bone = nodeReference();
    if (bone < 0) throw DataError("a skin without its bone");
    uint32 first = number(), count = number(), weight = number();
    skin.pull(bone, first, count, weight);
  }
  data.boneWeights = skin.weights();
  // Slot 0 is the mesh's own, so the pose of bones[i] stands at i + 1.
  data.bindPoses.emplace_back();
  for (int bone : skin.bones()) data.bindPoses.push_back(restMatrix(bone, skeleton).inverse());
  _world->shapes[size_t(self.shape)].bones = skin.bones();
  // The node must be in the world before adopt() can use its place, and self.shape has to be used
  // before the move.
  int place = add(std::move(self), std::move(data));
  adopt(skeleton, place);
  return place;
}

/// From a bone to the mesh that its skeleton is about to get.
Matrix4 Reader::restMatrix(int bone, int skeleton) const {
  // Climbs through the parents and multiplies each one on the left, the skeleton included: bone B
  // in group G under skeleton S gives S * G * B. From a bone outside the skeleton it climbs to the
  // topmost node.
  Matrix4 matrix;
  for (int node = bone; node >= 0; node = _world->nodes[size_t(node)].parent) {
    matrix = _world->nodes[size_t(node)].transform.matrix() * matrix;
    if (node == skeleton) break;
  }
  return matrix;
}

}  // namespace morva::m3g
