// The device's copies of textures, meshes and quads.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/device_copy.h"
#include "engine/draw/gl/names.h"
#include "engine/draw/gl/state.h"

namespace morva {

class Mesh;
class QuadBatch;
class RenderTexture;
class Texture;

struct GlCopy : DeviceCopy {
  explicit GlCopy(std::shared_ptr<GlTrash> of) : trash(std::move(of)) {}
  std::shared_ptr<GlTrash> trash;  // tells whose copy it is, too
};

struct GlTexture : GlCopy {
  using GlCopy::GlCopy;
  GlTextureName name{trash};
};

struct GlTarget : GlTexture {
  using GlTexture::GlTexture;
  GlFramebuffer framebuffer{trash};
  GlRenderbuffer depth{trash};
};

struct GlMesh : GlCopy {
  using GlCopy::GlCopy;
  struct Part {
    GLsizei count;
    size_t offset;  // bytes into the indices
  };
  GlVertexArray array{trash};
  GlBuffer vertices{trash}, bones{trash}, indices{trash};
  GLenum indexType = GL_UNSIGNED_SHORT;
  std::vector<Part> parts;
};

struct GlQuads : GlCopy {
  using GlCopy::GlCopy;
  GlVertexArray array{trash};
  GlBuffer corners{trash};
};

/// Makes each copy when it is first asked for, and brings it up to date.
class GlCopies {
 public:
  explicit GlCopies(GlState& state) : _state(state) {}

  const GlTexture& of(const Texture& texture);
  const GlTarget& of(const RenderTexture& texture);
  const GlMesh& of(const Mesh& mesh);
  const GlQuads& of(const QuadBatch& batch);

  void drop(RenderTexture& texture);
  void deleteTrash() {
    if (_trash->deleteAll()) _state.forgetNames();
  }

 private:
  /// The owner's copy, and whether it is new.
  template <class Copy, class Owner>
  std::pair<Copy&, bool> copy(const Owner& owner);
  void makeRoomForQuads(size_t quads);

  GlState& _state;
  std::shared_ptr<GlTrash> _trash = std::make_shared<GlTrash>();
  GlBuffer _quadIndices{_trash};  // the same for all batches
  size_t _quadRoom = 0;
};

}  // namespace morva
