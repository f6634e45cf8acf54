// A picture in memory, and the two file formats it comes in.
#pragma once
#include "engine/base/bytes.h"
#include "engine/math/color.h"

namespace morva {

/// Four bytes a pixel: red, green, blue, alpha. The first row is the topmost.
struct Image {
  int width = 0, height = 0;
  Bytes pixels;

  Image() = default;
  Image(int width, int height, Color fill = {0, 0, 0, 0});
  /// Takes the bytes as they are; a DataError when they are too few or too many.
  static Image of(int width, int height, Bytes pixels);

  /// A PNG or JPEG file; a DataError for anything else. Any thread may decode and encode:
  /// `co_await onWorker([file] { return Image::decode(file); })`.
  static Image decode(ByteView file);
  Bytes png() const;
  /// Quality from 1 to 100. Alpha is lost.
  Bytes jpeg(int quality = 90) const;

  const uint8* at(int x, int y) const {
    return &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4];
  }
  uint8* at(int x, int y) { return &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
  Color color(int x, int y) const;
  void setColor(int x, int y, Color color);
};

}  // namespace morva
