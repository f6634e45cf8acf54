// Pictures that materials and canvases show.
#pragma once
#include <memory>

#include "engine/draw/device_copy.h"
#include "engine/draw/image.h"

namespace morva {

enum class Filter { Point, Bilinear };
enum class Wrap { Repeat, Clamp };

/// Its first row lies at v = 0, so texture coordinates count from the picture's top left corner.
/// Any thread may make one; it reaches the device when it is first drawn.
class Texture {
 public:
  explicit Texture(Image image, Filter filter = Filter::Bilinear, Wrap wrap = Wrap::Repeat);
  virtual ~Texture() = default;
  Texture(const Texture&) = delete;
  /// assets/textures/NAME.png or NAME.jpg, shared by all who load it; none when there is no such
  /// file.
  static std::shared_ptr<Texture> load(const std::string& name);

  int width() const { return _width; }
  int height() const { return _height; }
  Filter filter;
  Wrap wrapX, wrapY;

  virtual Image read() const { return _image; }
  /// Replaces the pixels from `x`, `y` on; what would lie outside is cut off.
  void write(int x, int y, const Image& part);

 protected:
  Texture(int width, int height);  // without pixels of its own

 private:
  friend class GlCopies;
  int _width, _height;
  Image _image;
  mutable int _changedFrom = 0, _changedTo = 0;  // rows that the device hasn't got yet
  mutable std::unique_ptr<DeviceCopy> _onDevice;
};

/// What cameras draw on. Others show it like any texture, in the next draw already.
class RenderTexture : public Texture {
 public:
  enum class Depth { None, Bits16, Bits24 };
  RenderTexture(int width, int height, Depth depth = Depth::Bits24);
  static std::shared_ptr<Texture> load(const std::string& name) = delete;

  Depth depth() const { return _depth; }
  /// What was drawn on it. Waits for the device: nothing for every frame.
  Image read() const override;
  /// Gives the device's memory back now. Drawing on it later takes it anew.
  void release();

 private:
  Depth _depth;
};

}  // namespace morva
