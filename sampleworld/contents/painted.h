// Pictures that are painted point by point.
#pragma once
#include "engine/draw/image.h"

namespace morva::sample {

/// As a file. `colorAt(x, y)` counts from the upper left corner.
template <class ColorAt>
Bytes painted(int width, int height, ColorAt colorAt) {
  Image picture(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) picture.setColor(x, y, colorAt(x, y));
  return picture.png();
}

}  // namespace morva::sample
