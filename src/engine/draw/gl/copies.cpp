/*
 * Turns textures, meshes and quad batches into OpenGL objects when they are first asked for. Each
 * `of` goes through `copy`, which finds the copy that hangs on the owner or makes one, and tells
 * whether it is new. New copies get their storage and contents; textures and batches are also sent
 * again after a change. Much of this works on whatever is bound at the moment, so the order of
 * binding and filling matters.
 */
#include "engine/draw/gl/copies.h"

#include <stdexcept>

#include "engine/draw/mesh.h"
#include "engine/draw/quad_batch.h"
#include "engine/draw/texture.h"

namespace morva {
namespace {

struct Vertex {
  Vector3 position;
  uint32 color = 0xFFFFFFFF;  // its bytes lie in the order blue, green, red, alpha
  Vector2 coords[2];
};

void fill(GLenum target, const auto& items, GLenum usage = GL_STATIC_DRAW) {
  // Replaces the whole storage of the bound buffer. An empty list is fine, since sizeof doesn't
  // evaluate `items[0]`.
  glBufferData(target, GLsizeiptr(items.size() * sizeof(items[0])), items.data(), usage);
}

/// Where the shaders find `size` numbers of each item in the bound buffer.
void attribute(GLuint place, GLint size, GLenum type, bool fraction, size_t stride, size_t offset) {
  glEnableVertexAttribArray(place);
  // Notes the buffer that is bound now in the vertex array that is bound now, so both must be
  // bound before.
  glVertexAttribPointer(place, size, type, fraction, GLsizei(stride),
                        reinterpret_cast<const void*>(offset));
}

void uploadVertices(const MeshData& data) {
  // The positions decide the count; colors and coordinates must be empty or at least as long.
  std::vector<Vertex> vertices(data.positions.size());
  for (size_t i = 0; i < vertices.size(); ++i) {
    vertices[i].position = data.positions[i];
    if (!data.colors.empty()) vertices[i].color = data.colors[i].argb();
    for (size_t set = 0; set < 2; ++set)
      if (!data.coords[set].empty()) vertices[i].coords[set] = data.coords[set][i];
  }
  fill(GL_ARRAY_BUFFER, vertices);
  attribute(0, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
  attribute(1, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offsetof(Vertex, color));
  attribute(2, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, coords));
  attribute(3, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, coords) + sizeof(Vector2));
}

void uploadBones(const MeshData& data) {
  fill(GL_ARRAY_BUFFER, data.boneWeights);
  glEnableVertexAttribArray(4);
  // The integer variant hands the bone numbers to the shader as whole numbers instead of floats.
  glVertexAttribIPointer(4, 4, GL_UNSIGNED_SHORT, sizeof(BoneWeights), nullptr);
  attribute(5, 4, GL_FLOAT, false, sizeof(BoneWeights), offsetof(BoneWeights, weights));
}

template <class Index>
void uploadTriangles(const MeshData& data, GlMesh& mesh) {
  std::vector<Index> indices;
  for (auto& list : data.triangles) {
    // All submeshes share one index buffer. With 16-bit indices, lists of 6 and 3 become the parts
    // {6, 0} and {3, 12}.
    mesh.parts.push_back({GLsizei(list.size()), indices.size() * sizeof(Index)});
    indices.insert(indices.end(), list.begin(), list.end());
  }
  fill(GL_ELEMENT_ARRAY_BUFFER, indices);
  mesh.indexType = sizeof(Index) == 2 ? GL_UNSIGNED_SHORT : GL_UNSIGNED_INT;
}

}  // namespace

template <class Copy, class Owner>
std::pair<Copy&, bool> GlCopies::copy(const Owner& owner) {
  auto* kept = static_cast<Copy*>(owner._onDevice.get());
  // A copy with another trash belongs to another device, so its names mean nothing here and it is
  // replaced.
  bool made = !kept || kept->trash != _trash;
  if (made) owner._onDevice.reset(kept = new Copy(_trash));
  return {*kept, made};
}

const GlTexture& GlCopies::of(const Texture& texture) {
  const Image& image = texture._image;
  // A texture without pixels must be a render texture; the cast relies on it.
  if (image.pixels.empty()) return of(static_cast<const RenderTexture&>(texture));
  auto [copy, made] = this->copy<GlTexture>(texture);
  auto& from = texture._changedFrom;
  auto& to = texture._changedTo;
  if (!made && from == to) return copy;

  _state.texture(0, copy.name, 0);
  // The upload goes to the active unit, which must be the one the texture was just bound to.
  glActiveTexture(GL_TEXTURE0);
  if (made) {
    // This fixes size and format for good. A new copy needs all rows, whatever was noted as
    // changed.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, image.width, image.height);
    from = 0, to = image.height;
  }
  // Only the rows from `from` up to, but not including, `to` are sent: 10 and 14 send four rows,
  // 10 to 13.
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, image.width, to - from, GL_RGBA, GL_UNSIGNED_BYTE,
                  image.at(0, from));
  from = to = 0;
  return copy;
}

const GlTarget& GlCopies::of(const RenderTexture& texture) {
  auto [copy, made] = this->copy<GlTarget>(texture);
  if (!made) return copy;
  // A target may be asked for while another is being drawn into, so the binding is put back at the
  // end.
  GLint before = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  _state.texture(0, copy.name, 0);
  glActiveTexture(GL_TEXTURE0);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, texture.width(), texture.height());
  glBindFramebuffer(GL_FRAMEBUFFER, copy.framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, copy.name, 0);
  if (texture.depth() != RenderTexture::Depth::None) {
    bool fine = texture.depth() == RenderTexture::Depth::Bits24;
    glBindRenderbuffer(GL_RENDERBUFFER, copy.depth);
    glRenderbufferStorage(GL_RENDERBUFFER, fine ? GL_DEPTH_COMPONENT24 : GL_DEPTH_COMPONENT16,
                          texture.width(), texture.height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, copy.depth);
  }
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    throw std::runtime_error(
        fmt::format("no render texture of {} x {}", texture.width(), texture.height()));
  // New storage holds undefined contents. Clearing obeys the scissor and the depth mask, so both
  // are opened first.
  _state.scissor({0, 0, texture.width(), texture.height()});
  _state.depth(DepthTest::LessOrEqual, true);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
  return copy;
}

const GlMesh& GlCopies::of(const Mesh& mesh) {
  auto [copy, made] = this->copy<GlMesh>(mesh);
  if (!made) return copy;
  // Comes first, because the vertex array records the attributes and the index buffer that are set
  // below.
  _state.array(copy.array);
  glBindBuffer(GL_ARRAY_BUFFER, copy.vertices);
  uploadVertices(mesh._data);
  if (!mesh._data.boneWeights.empty()) {
    glBindBuffer(GL_ARRAY_BUFFER, copy.bones);
    uploadBones(mesh._data);
  }
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, copy.indices);
  // 65536 vertices have the indices 0 to 65535, which still fit 16 bits.
  if (mesh._data.positions.size() <= 65536)
    uploadTriangles<uint16>(mesh._data, copy);
  else
    uploadTriangles<uint32>(mesh._data, copy);
  return copy;
}

const GlQuads& GlCopies::of(const QuadBatch& batch) {
  auto [copy, made] = this->copy<GlQuads>(batch);
  // Needed even for an old copy: makeRoomForQuads fills the index buffer that the bound array
  // refers to.
  _state.array(copy.array);
  if (made) {
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _quadIndices);
    glBindBuffer(GL_ARRAY_BUFFER, copy.corners);
    attribute(0, 2, GL_FLOAT, false, sizeof(QuadCorner), offsetof(QuadCorner, position));
    attribute(1, 2, GL_FLOAT, false, sizeof(QuadCorner), offsetof(QuadCorner, coords));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, sizeof(QuadCorner), offsetof(QuadCorner, color));
  }
  if (made || batch._changed) {
    makeRoomForQuads(batch.corners().size() / 4);
    // Unlike the index buffer, this binding isn't part of the vertex array, so an old copy needs
    // it again.
    glBindBuffer(GL_ARRAY_BUFFER, copy.corners);
    fill(GL_ARRAY_BUFFER, batch.corners(), GL_DYNAMIC_DRAW);
    batch._changed = false;
  }
  return copy;
}

void GlCopies::makeRoomForQuads(size_t quads) {
  if (quads <= _quadRoom) return;
  // Grows at least twofold: 10 quads make room for 1024, then 1500 for 2048. The buffer keeps its
  // name, so arrays that already refer to it stay valid.
  _quadRoom = std::max<size_t>(quads, std::max<size_t>(1024, _quadRoom * 2));
  std::vector<uint32> indices;
  indices.reserve(_quadRoom * 6);
  // Two triangles for each four corners; the second quad gets 4, 5, 6, 4, 6, 7.
  for (uint32 corner = 0; corner < _quadRoom * 4; corner += 4)
    for (uint32 of : {0, 1, 2, 0, 2, 3}) indices.push_back(corner + of);
  fill(GL_ELEMENT_ARRAY_BUFFER, indices);
}

void GlCopies::drop(RenderTexture& texture) {
  // This only puts the names into the trash; emptying it at once frees the memory without waiting
  // for the next present.
  texture._onDevice.reset();
  deleteTrash();
}

}  // namespace morva
