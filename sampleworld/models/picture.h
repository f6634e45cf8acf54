// A picture to paint on, and the two forms in which the game's files hold one.
#pragma once
#include "engine/base/bytes.h"
#include "engine/math/color.h"

namespace morva::sample {

/// 0xRRGGBB
constexpr Color rgb(uint32 word) { return Color::argb(0xFF000000 | word); }

struct Picture {
  int width, height;
  std::vector<Color> pixels;  // rows from top to bottom

  explicit Picture(int width, int height, Color color = {0, 0, 0, 0})
      : width(width), height(height), pixels(size_t(width * height), color) {}

  Color& at(int x, int y) { return pixels[size_t(y * width + x)]; }
  const Color& at(int x, int y) const { return pixels[size_t(y * width + x)]; }
};

/// 256 colours chosen to suit the picture; what is less than half opaque becomes transparent.
Bytes writeBitmap(const Picture& picture);
/// Three or four bytes per pixel, as scenes hold their pictures.
Bytes plainBytes(const Picture& picture, bool withAlpha);

}  // namespace morva::sample
