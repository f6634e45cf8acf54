// Makes effects out of lights: flat pictures that shine on whatever is behind them, and move.
#pragma once
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {

struct Light {
  enum Shape { Flare, Ring, Spark, Circle };
  Shape shape = Flare;
  enum Stance { Upright, Crossed, Lying } stance = Crossed;  // one picture, two, or on the ground
  float size = 1;                                            // half its height
  std::vector<FigureMotion::Key> keys;  // ten frames a second; a size of 0 is out
};

inline Vector3 sized(float size) { return {size, size, size}; }

/// One that lives `frames` frames. The lights of each further action stand beside the first one's,
/// and are out while another one shows.
Bytes glowingFigure(Color color, int frames, const std::vector<std::vector<Light>>& actions);

}  // namespace morva::sample
