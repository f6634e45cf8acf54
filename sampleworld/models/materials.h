// What scenery is made of, as pictures that continue on all sides.
#pragma once
#include "sampleworld/models/picture.h"

namespace morva::sample {

enum class Stuff {
  Bark,
  Leaves,
  Needles,
  Rock,
  Wall,
  Plaster,
  Planks,
  Roof,
  Thatch,
  Cloth,
  Water,
  Sky,    // from the zenith down to the horizon
  Glow,   // a light on black
  Grass,  // nearly white: it goes on top of painted ground
};

Picture paint(Stuff stuff);

}  // namespace morva::sample
