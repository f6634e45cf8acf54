// Windows bitmaps as the game's files have them: figures' textures, ground heights, maps of
// colours.
#pragma once
#include <array>

#include "engine/draw/image.h"

namespace morva {

/// Rows go from top to bottom. An image has either indexes into its palette or pixels.
struct Bitmap {
  struct Pixel {
    uint8 r = 0, g = 0, b = 0, a = 255;
    friend bool operator==(Pixel, Pixel) = default;
  };

  int32 width = 0, height = 0;
  std::vector<Pixel> palette;  // the first one is transparent
  Bytes indexes;
  std::vector<Pixel> pixels;

  /// `variant`, 1 to 7, exchanges the colours' channels: one picture serves clothes and monsters of
  /// several colours.
  Image image(uint32 variant = 0) const;
};

/// Takes 4, 8, 24 and 32 bits per pixel; throws a DataError at all else. Pixels that the file lost
/// from its end are 0 in a map, and make any other picture an error.
Bitmap readBitmap(ByteView file, bool isMap = false);

}  // namespace morva
