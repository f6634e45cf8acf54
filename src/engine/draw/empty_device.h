// Draws nothing: for logic tests and servers without graphics.
#pragma once
#include "engine/draw/device.h"

namespace morva {

// Takes a device's calls without touching any graphics library. Drawing, clearing and presenting
// do nothing, while the screen keeps the size it was made with and reading a texture yields a new
// image of that texture's size.
class EmptyDevice : public Device {
 public:
  EmptyDevice(int width, int height) : _screen(width, height) {}

  const RenderTexture& screen() const override { return _screen; }
  void present() override {}
  void begin(const View&, std::span<const Matrix4>) override {}
  void clear(std::optional<Color>, bool) override {}
  void draw(const DrawItem&) override {}
  void draw(const QuadBatch&, const Matrix4&) override {}
  Image read(const RenderTexture& texture) override { return {texture.width(), texture.height()}; }
  void release(RenderTexture&) override {}

 private:
  RenderTexture _screen;
};

}  // namespace morva
