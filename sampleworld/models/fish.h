// Fish, seen from their side.
#pragma once
#include "sampleworld/models/picture.h"

namespace morva::sample {

struct FishLook {
  float length;  // half of it
  float height;
  Color back, belly;
  int stripes = 0;
};
Bytes fishFigure(const FishLook& look);

}  // namespace morva::sample
