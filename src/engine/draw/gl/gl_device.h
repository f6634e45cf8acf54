// Draws with OpenGL ES 3.0.
#pragma once
#include <array>

#include "engine/draw/device.h"
#include "engine/draw/gl/copies.h"
#include "engine/draw/gl/program.h"
#include "engine/draw/gl/window.h"

namespace morva {

/// Every target has its topmost row first, the screen's too: pictures need no turning when they
/// are shown or read. The screen is a texture like others; presenting copies it to the window.
class GlDevice final : public Device {
 public:
  /// Without a display, `offscreen` draws all the same.
  GlDevice(const std::string& title, int width, int height, bool offscreen)
      : GlDevice(std::make_shared<GlWindow>(title, width, height, offscreen)) {}
  explicit GlDevice(std::shared_ptr<GlWindow> window);
  /// To be called when the system has lost the drawing context, and made another: what was in the
  /// old one is made anew when it is next drawn.
  static void replaceLost();

  const RenderTexture& screen() const override { return *_screen; }
  void present() override;
  void begin(const View& view, std::span<const Matrix4> bones) override;
  void clear(std::optional<Color> color, bool depth) override;
  void draw(const DrawItem& item) override;
  void draw(const QuadBatch& batch, const Matrix4& place) override;
  Image read(const RenderTexture& texture) override;
  void release(RenderTexture& texture) override;

 private:
  void show();
  WorldProgram& programFor(const DrawItem& item);
  void useTexture(size_t unit, const Texture* texture);
  void useFields(const Material& material, bool mirrored);
  PixelArea pixels(const Rect& clip, const Matrix4& toClip) const;

  std::shared_ptr<GlWindow> _window;
  GlState _state;
  GlCopies _copies{_state};
  std::unique_ptr<RenderTexture> _screen;
  Texture _white{Image(1, 1, {1, 1, 1, 1})};

  std::array<std::unique_ptr<WorldProgram>, 8> _worldPrograms;
  Program _quadProgram{"quad.vert", "quad.frag", ""};
  GLint _quadPlace = _quadProgram.uniform("toClip");
  GLint _quadAlphaUse = _quadProgram.uniform("alphaUse");
  GLint _quadShift = _quadProgram.uniform("shift");
  std::array<GLuint, 8> _samplers{};  // by filter and wrap
  GLuint _viewBuffer = 0, _boneTexture = 0;

  // The view that is being drawn
  PixelArea _area;  // the whole target
  Matrix4 _toClip;
  Fog _fog;
};

}  // namespace morva
