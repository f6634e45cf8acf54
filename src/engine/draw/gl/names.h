// Things of the drawing library's that end with their owner.
#pragma once
#include <GLES3/gl3.h>

#include <memory>
#include <mutex>
#include <utility>
#include <vector>

namespace morva {

/// What owners gave up, on whatever thread. The device deletes it on its own.
class GlTrash {
 public:
  using Delete = void (*)(GLuint name);
  void add(Delete how, GLuint name) {
    std::lock_guard lock(_mutex);
    _names.emplace_back(how, name);
  }
  /// False when there was nothing.
  bool deleteAll() {
    std::lock_guard lock(_mutex);
    for (auto [how, name] : _names) how(name);
    return !std::exchange(_names, {}).empty();
  }

 private:
  std::mutex _mutex;
  std::vector<std::pair<Delete, GLuint>> _names;
};

template <auto make, auto drop>
class GlName {
 public:
  explicit GlName(std::shared_ptr<GlTrash> trash) : _trash(std::move(trash)) { make(1, &_name); }
  ~GlName() {
    _trash->add([](GLuint name) { drop(1, &name); }, _name);
  }
  GlName(const GlName&) = delete;
  operator GLuint() const { return _name; }  // NOLINT: it stands for the name everywhere

 private:
  std::shared_ptr<GlTrash> _trash;
  GLuint _name = 0;
};
using GlTextureName = GlName<glGenTextures, glDeleteTextures>;
using GlBuffer = GlName<glGenBuffers, glDeleteBuffers>;
using GlVertexArray = GlName<glGenVertexArrays, glDeleteVertexArrays>;
using GlFramebuffer = GlName<glGenFramebuffers, glDeleteFramebuffers>;
using GlRenderbuffer = GlName<glGenRenderbuffers, glDeleteRenderbuffers>;

}  // namespace morva
