// Maps that are drawn as pictures: of heights, of walkable ground, of colours.
#pragma once
#include <array>

#include "engine/base/bytes.h"

namespace morva {

/// A bitmap file of 8 bits per pixel with 256 colours, or of 32. Places count from the top left;
/// one outside the picture, or lost from the file's end, reads 0.
class BitmapLoader {
 public:
  /// False when the file ends before its pixels begin, or is no picture.
  bool LoadData(ByteView file);

  /// 0xAARRGGBB. Of 32 bits red is stored first.
  uint32 GetPixel(int32 x, int32 y) const;
  /// The colour's place in the palette; 0 without one.
  uint8 GetPalette(int32 x, int32 y) const;
  bool Ground(int32 x, int32 y) const { return GetPalette(x, y) > 1; }

  int32 GetWidth() const { return _width; }
  int32 GetHeight() const { return _height; }

 private:
  /// `size` bytes of the pixel, or none.
  const uint8* at(int32 x, int32 y, size_t size) const;

  int32 _width = 0, _height = 0, _bits = 0;
  uint64 _rowSize = 0;
  std::array<uint32, 256> _palette{};
  Bytes _pixels;  // the bottom row first
};

}  // namespace morva
