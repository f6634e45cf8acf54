// What the drawing library was told last. Only what differs is told anew.
#pragma once
#include <GLES3/gl3.h>

#include <array>

#include "engine/draw/material.h"

namespace morva {

/// A part of the target in pixels, counted from its first row.
struct PixelArea {
  int x = 0, y = 0, width = 0, height = 0;
  friend bool operator==(const PixelArea&, const PixelArea&) = default;
};

class GlState {
 public:
  /// Factors for color and alpha: source, destination, source alpha, destination alpha.
  using Blending = std::array<GLenum, 4>;
  static constexpr Blending kOpaque{GL_ONE, GL_ZERO, GL_ONE, GL_ZERO};

  GlState();
  void program(GLuint name);
  void array(GLuint name);
  void texture(size_t unit, GLuint name, GLuint sampler);
  void cull(Cull cull);
  void depth(DepthTest test, bool write);
  void blend(const Blending& factors);
  void scissor(const PixelArea& area);
  /// To be called when names were deleted: the next things made may get the same ones.
  void forgetNames() { _array = _textures[0] = _textures[1] = GLuint(-1); }

 private:
  GLuint _program = 0, _array = 0;
  std::array<GLuint, 2> _textures{}, _samplers{};
  Cull _cull = Cull::Off;
  DepthTest _depthTest = DepthTest::LessOrEqual;
  bool _depthWrite = true;
  Blending _blending = kOpaque;
  PixelArea _scissor;
};

}  // namespace morva
