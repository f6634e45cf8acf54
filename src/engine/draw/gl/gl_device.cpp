/*
 * Draws pictures with OpenGL, into the screen's texture or a view's own target. `begin` binds the
 * target, uploads what the shaders need to know of the view, and keeps the area, matrix and fog
 * that `clear` and both `draw` methods use until the next `begin`. Drawing an item turns its
 * material into textures, samplers, fixed state and one of eight shader variants; a batch is drawn
 * run by run with a single program. `present` copies the screen's texture to a visible window and
 * then empties the trash.
 */
#include "engine/draw/gl/gl_device.h"

#include <cstring>

#include "engine/draw/mesh.h"
#include "engine/draw/quad_batch.h"

namespace morva {
namespace {

// A matrix takes four texels, so a row of the bone texture is 256 * 4 = 1024 texels wide.
constexpr int kBonesPerRow = 256;
// Program gives this unit to the sampler `boneMatrices`; units 0 and 1 are left to the material's
// textures.
constexpr GLenum kBoneUnit = GL_TEXTURE2;

// Indexed by the value of the material's blend factors, so the order must follow their enum.
constexpr GLenum kFactors[] = {GL_ZERO,      GL_ONE,       GL_DST_COLOR,
                               GL_SRC_COLOR, GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA};

/// By QuadBatch::Blend: whether the picture's alpha dims its colors, whether it covers, and how
/// much is covered at least.
constexpr float kAlphaUse[][3] = {
    {1, 1, 0},
    {0, 1, 0},
    {1, 0, 0},
    {0, 0, 1},
};
// The source color is taken in full, so it must arrive already multiplied by its alpha.
constexpr GlState::Blending kQuadBlending{GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                                          GL_ONE_MINUS_SRC_ALPHA};

GlState::Blending blending(const Material& material) {
  GLenum source = kFactors[size_t(material.source)];
  GLenum destination = kFactors[size_t(material.destination)];
  if (!material.coverageAlpha) return {source, destination, source, destination};
  if (source == GL_DST_COLOR || destination == GL_ONE)  // light and shade cover nothing
    return {source, destination, GL_ZERO, GL_ONE};
  // Alpha adds up as coverage. With GL_SRC_ALPHA and GL_ONE_MINUS_SRC_ALPHA, 0.5 over 0.5 gives
  // 0.5 + 0.5 * 0.5 = 0.75; the color's own factors would give 0.5.
  return {source, destination, GL_ONE, destination};
}

bool mirrors(const Matrix4& matrix) {
  const auto& m = matrix.m;
  // The sign of the determinant: a scale of (-1, 1, 1) gives -1, and the triangles turn the other
  // way round.
  return dot(cross({m[0], m[1], m[2]}, {m[4], m[5], m[6]}), Vector3{m[8], m[9], m[10]}) < 0;
}

}  // namespace

GlDevice::GlDevice(std::shared_ptr<GlWindow> window)
    : _window(std::move(window)),
      _screen(std::make_unique<RenderTexture>(_window->width(), _window->height())) {
  glGenSamplers(GLsizei(_samplers.size()), _samplers.data());
  for (size_t i = 0; i < _samplers.size(); ++i) {
    // The bits of the index choose the sampler, and useTexture must build it the same way: 5 = 1 +
    // 4 is linear, repeats across and clamps in the other direction.
    GLint filter = i & 1 ? GL_LINEAR : GL_NEAREST;
    glSamplerParameteri(_samplers[i], GL_TEXTURE_MIN_FILTER, filter);
    glSamplerParameteri(_samplers[i], GL_TEXTURE_MAG_FILTER, filter);
    glSamplerParameteri(_samplers[i], GL_TEXTURE_WRAP_S, i & 2 ? GL_CLAMP_TO_EDGE : GL_REPEAT);
    glSamplerParameteri(_samplers[i], GL_TEXTURE_WRAP_T, i & 4 ? GL_CLAMP_TO_EDGE : GL_REPEAT);
  }
  glGenBuffers(1, &_viewBuffer);
  glGenTextures(1, &_boneTexture);
  glActiveTexture(kBoneUnit);
  // Stays bound from here on, because the other textures go through units 0 and 1.
  glBindTexture(GL_TEXTURE_2D, _boneTexture);
  // The default filter would want mipmaps, and without them the texture would count as incomplete;
  // 32-bit floats can't be relied on to filter either.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
  present();  // the first time takes longer than a frame may
}

void GlDevice::present() {
  _window->visible() ? show() : glFlush();
  _copies.deleteTrash();
}

void GlDevice::show() {
  int width = _window->width(), height = _window->height();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _copies.of(*_screen).framebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  // The scissor cuts blits too.
  _state.scissor({0, 0, width, height});
  // The target's rows run from height to 0, which turns the picture over: the texture has its
  // topmost row first, the window its lowest.
  glBlitFramebuffer(0, 0, _screen->width(), _screen->height(), 0, height, width, 0,
                    GL_COLOR_BUFFER_BIT, GL_NEAREST);
  GLenum depth = GL_DEPTH_ATTACHMENT;
  // Nobody needs the depth after the picture is shown, so the driver may drop it instead of
  // storing it.
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &depth);
  _window->swap();
  // A resized window gets a fitting screen for the next picture; this one was stretched.
  if (width != _screen->width() || height != _screen->height())
    _screen = std::make_unique<RenderTexture>(width, height);
}

void GlDevice::begin(const View& view, std::span<const Matrix4> bones) {
  const RenderTexture& target = view.target ? *view.target : *_screen;
  _area = {0, 0, target.width(), target.height()};
  glBindFramebuffer(GL_FRAMEBUFFER, _copies.of(target).framebuffer);
  glViewport(0, 0, _area.width, _area.height);

  // Flipping y puts the topmost row first in the target.
  _toClip = Matrix4::scaling({1, -1, 1}) * view.projection * view.toView;
  _fog = view.fog;
  // Must match the uniform block View in program.cpp, member by member. Matrices and four-float
  // vectors need no padding there.
  struct {
    Matrix4 toClip;
    Vector4 depthPlane, fogRange, cleared, towardsEye, ground;
  } values{_toClip};
  const Matrix4& toView = view.toView;
  // The third row of the view matrix: its product with a world position is that position's z as
  // the camera sees it.
  values.depthPlane = {toView(2, 0), toView(2, 1), toView(2, 2), toView(2, 3)};
  constexpr float kStep = 1e9f;
  float length = _fog.end - _fog.start;
  values.fogRange = {_fog.start, length == 0 ? kStep : 1 / length};
  const auto& [place, radius, ground] = view.clearing;
  // The view's origin, taken back to the world, is the eye.
  const Vector3 way = normalized(toView.inverse().point({}) - place);
  values.cleared = {place.x, place.y, place.z, radius};
  values.towardsEye = {way.x, way.y, way.z};
  values.ground = ground;
  glBindBuffer(GL_UNIFORM_BUFFER, _viewBuffer);
  glBufferData(GL_UNIFORM_BUFFER, sizeof values, &values, GL_STREAM_DRAW);
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, _viewBuffer);

  if (bones.empty()) return;
  // 300 bones make 1 full row and a rest of 44, so the texture gets 2 rows and the last upload is
  // 176 texels wide.
  int rows = int(bones.size()) / kBonesPerRow, rest = int(bones.size()) % kBonesPerRow;
  glActiveTexture(kBoneUnit);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, kBonesPerRow * 4, rows + 1, 0, GL_RGBA, GL_FLOAT,
               nullptr);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, kBonesPerRow * 4, rows, GL_RGBA, GL_FLOAT, bones.data());
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows, rest * 4, 1, GL_RGBA, GL_FLOAT,
                  bones.data() + rows * kBonesPerRow);
}

void GlDevice::clear(std::optional<Color> color, bool depth) {
  if (!color && !depth) return;
  // A clear obeys the scissor and the depth mask, which the last draw may have left narrow or
  // shut.
  _state.scissor(_area);
  if (color) glClearColor(color->r, color->g, color->b, color->a);
  if (depth) _state.depth(DepthTest::LessOrEqual, true);
  glClear((color ? GL_COLOR_BUFFER_BIT : 0) | (depth ? GL_DEPTH_BUFFER_BIT : 0));
}

void GlDevice::draw(const DrawItem& item) {
  const Material& material = *item.material;
  const GlMesh& mesh = _copies.of(*item.mesh);
  const GlMesh::Part& part = mesh.parts[item.submesh];
  if (!part.count) return;
  // The first unit last: a texture that is new to the device passes through it.
  if (material.textures[1].texture) useTexture(1, material.textures[1].texture.get());
  useTexture(0, material.textures[0].texture.get());
  // Follows the textures, because making a new render texture's copy sets a scissor and depth
  // state of its own.
  useFields(material, mirrors(item.place));
  _state.scissor(_area);
  _state.array(mesh.array);

  WorldProgram& program = programFor(item);
  _state.program(program.id);
  MaterialValues values(material, _fog);
  // Uniforms stay with their program, so each program remembers what it was last sent and equal
  // values aren't sent again.
  if (std::memcmp(&values, &program.sent, sizeof values)) {
    program.sent = values;
    glUniform4fv(program.material, sizeof values / sizeof(Vector4), &values.base.r);
  }
  // A negative number means no skeleton. programFor picks the variant by the same test, so the
  // uniform set here is the one it reads.
  if (item.firstBone < 0)
    glUniformMatrix4fv(program.place, 1, false, item.place.m.data());
  else
    glUniform1i(program.firstBone, item.firstBone);
  if (item.cast) glUniformMatrix4fv(program.toBox, 1, false, item.cast->m.data());
  glDrawElements(GL_TRIANGLES, part.count, mesh.indexType,
                 reinterpret_cast<const void*>(part.offset));
}

WorldProgram& GlDevice::programFor(const DrawItem& item) {
  constexpr const char* kDefines[] = {"", "#define SECOND_TEXTURE\n", "#define FIGURE\n",
                                      "#define CAST\n"};
  const Material& material = *item.material;
  // The first match wins: a cast goes before the Figure shader, and that before a second texture.
  size_t kind = item.cast                           ? 3
                : material.shader == Shader::Figure ? 2
                : material.textures[1].texture      ? 1
                                                    : 0;
  bool skinned = item.firstBone >= 0;
  // Each kind has a plain and a skinned variant side by side; a skinned Figure is 2 * 2 + 1 = 5.
  auto& program = _worldPrograms[kind * 2 + skinned];
  if (!program) {
    program = std::make_unique<WorldProgram>(std::string(kDefines[kind]) +
                                             (skinned ? "#define SKINNED\n" : ""));
    // The constructor called glUseProgram past the state object, whose record has to be set right.
    _state.program(0);
  }
  return *program;
}

void GlDevice::useTexture(size_t unit, const Texture* texture) {
  if (!texture) texture = &_white;
  size_t sampler = size_t(texture->filter == Filter::Bilinear) |
                   size_t(texture->wrapX == Wrap::Clamp) << 1 |
                   size_t(texture->wrapY == Wrap::Clamp) << 2;
  _state.texture(unit, _copies.of(*texture).name, _samplers[sampler]);
}

void GlDevice::useFields(const Material& material, bool mirrored) {
  Cull cull = material.cull;
  // Mirroring swaps front and back, so the side to leave out swaps too.
  if (mirrored && cull != Cull::Off) cull = cull == Cull::Front ? Cull::Back : Cull::Front;
  _state.cull(cull);
  _state.depth(material.depthTest, material.depthWrite);
  _state.blend(blending(material));
}

void GlDevice::draw(const QuadBatch& batch, const Matrix4& place) {
  if (batch.empty()) return;
  Matrix4 toClip = _toClip * place;
  _state.program(_quadProgram.id);
  glUniformMatrix4fv(_quadPlace, 1, false, toClip.m.data());
  _state.cull(Cull::Off);
  const GlQuads& quads = _copies.of(batch);
  for (const QuadBatch::Run& run : batch.runs()) {
    PixelArea area = run.clip ? pixels(*run.clip, toClip) : _area;
    // A clip that lies outside the target comes out empty.
    if (area.width <= 0 || area.height <= 0) continue;
    useTexture(0, run.texture.get());
    _state.scissor(area);
    _state.depth(DepthTest::Always, false);
    _state.blend(run.blend == QuadBatch::Blend::Opaque ? GlState::kOpaque : kQuadBlending);
    _state.array(quads.array);
    glUniform3fv(_quadAlphaUse, 1, kAlphaUse[size_t(run.blend)]);
    glUniform3fv(_quadShift, 1, &run.shift.x);
    // Runs count in quads of six indices: first 3 and count 2 draw 12 indices from byte 3 * 6 * 4
    // = 72.
    glDrawElements(GL_TRIANGLES, GLsizei(run.count) * 6, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t(run.first) * 6 * sizeof(uint32)));
  }
}

/// The pixels around a rectangle of a batch.
PixelArea GlDevice::pixels(const Rect& clip, const Matrix4& toClip) const {
  // Starts the wrong way round, so that the corners set both ends. All four are needed, since
  // `place` may turn the rectangle.
  Vector2 low{1, 1}, high{-1, -1};
  for (float x : {clip.x, clip.right()})
    for (float y : {clip.y, clip.top()}) {
      Vector3 p = toClip.point({x, y, 0});
      low = {std::min(low.x, p.x), std::min(low.y, p.y)};
      high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
  auto pixel = [](float place, int size) {
    // Takes -1..1 to 0..size and clamps what lies outside. On a width of 800, -0.5 and 0.5 land
    // near 200 and 600.
    return toWhole<int>(std::clamp((double(place) + 1) / 2, 0., 1.) * size + 0.5);
  };
  int x = pixel(low.x, _area.width), y = pixel(low.y, _area.height);
  return {x, y, pixel(high.x, _area.width) - x, pixel(high.y, _area.height) - y};
}

Image GlDevice::read(const RenderTexture& texture) {
  Image image(texture.width(), texture.height());
  GLint before = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
  // A texture that was not drawn into yet gets its copy here and reads as transparent black.
  glBindFramebuffer(GL_FRAMEBUFFER, _copies.of(texture).framebuffer);
  glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
  if (&texture == &screen())  // nobody sees through it, whatever was blended there
    for (size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
  return image;
}

void GlDevice::release(RenderTexture& texture) { _copies.drop(texture); }

void GlDevice::replaceLost() {
  auto* lost = dynamic_cast<GlDevice*>(&device());
  if (!lost) return;
  lost->_window->takeNewContext();
  // The new device has a trash of its own, so `copy` takes what owners still hold for foreign and
  // makes it anew. The window must have its new context before, as the constructor already calls
  // OpenGL.
  setDevice(std::make_unique<GlDevice>(lost->_window));
}

}  // namespace morva
