/*
 * Passes state on to OpenGL only where it differs from what was set last. Each setter hands its
 * value to changes(), which compares it with the kept copy and stores it, so state set past this
 * class leaves that copy stale. A GL context must be current from the constructor on.
 */
#include "engine/draw/gl/state.h"

namespace morva {
namespace {

/// Keeps `value`, and tells whether it is new.
template <class T>
bool changes(T& kept, const T& value) {
  if (kept == value) return false;
  kept = value;
  return true;
}

void enable(GLenum what, bool on) { on ? glEnable(what) : glDisable(what); }

}  // namespace

GlState::GlState() {
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_SCISSOR_TEST);
}

void GlState::program(GLuint name) {
  if (changes(_program, name)) glUseProgram(name);
}

void GlState::array(GLuint name) {
  if (changes(_array, name)) glBindVertexArray(name);
}

void GlState::texture(size_t unit, GLuint name, GLuint sampler) {
  // Only the texture needs its unit made active first; glBindSampler takes the unit's number
  // itself.
  if (changes(_textures[unit], name)) {
    glActiveTexture(GLenum(GL_TEXTURE0 + unit));
    glBindTexture(GL_TEXTURE_2D, name);
  }
  if (changes(_samplers[unit], sampler)) glBindSampler(GLuint(unit), sampler);
}

void GlState::cull(Cull cull) {
  if (!changes(_cull, cull)) return;
  enable(GL_CULL_FACE, cull != Cull::Off);
  if (cull != Cull::Off) glCullFace(cull == Cull::Front ? GL_FRONT : GL_BACK);
}

void GlState::depth(DepthTest test, bool write) {
  // The test stays enabled even for Always, since GL writes no depth while GL_DEPTH_TEST is off.
  if (changes(_depthTest, test)) glDepthFunc(test == DepthTest::Always ? GL_ALWAYS : GL_LEQUAL);
  if (changes(_depthWrite, write)) glDepthMask(write);
}

void GlState::blend(const Blending& factors) {
  // Read before changes() overwrites it. GL_BLEND is switched only between opaque and blended, not
  // from one blending to another.
  bool wasOpaque = _blending == kOpaque;
  if (!changes(_blending, factors)) return;
  if (factors == kOpaque || wasOpaque) enable(GL_BLEND, factors != kOpaque);
  glBlendFuncSeparate(factors[0], factors[1], factors[2], factors[3]);
}

void GlState::scissor(const PixelArea& area) {
  if (changes(_scissor, area)) glScissor(area.x, area.y, area.width, area.height);
}

}  // namespace morva
