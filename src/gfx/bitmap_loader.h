// Maps that are drawn as pictures: of heights, of walkable ground, of colours.
#pragma once
#include "gfx/bitmap.h"

namespace morva {

/// Places count from the top left; one outside the picture, or lost from the file's end, reads 0.
class BitmapLoader {
 public:
  /// False when the file ends before its pixels begin, or is no picture.
  bool LoadData(ByteView file);

  /// 0xAARRGGBB; of a palette's colours without alpha.
  uint32 GetPixel(int32 x, int32 y) const;
  /// The colour's place in the palette; 0 without one.
  uint8 GetPalette(int32 x, int32 y) const;
  bool Ground(int32 x, int32 y) const { return GetPalette(x, y) > 1; }

  int32 GetWidth() const { return _bitmap.width; }
  int32 GetHeight() const { return _bitmap.height; }

 private:
  bool isInside(int32 x, int32 y) const {
    return x >= 0 && y >= 0 && x < _bitmap.width && y < _bitmap.height;
  }
  size_t place(int32 x, int32 y) const { return size_t(y) * size_t(_bitmap.width) + size_t(x); }

  Bitmap _bitmap;
};

}  // namespace morva
