// The world's one fog.
#pragma once
#include "engine/math/color.h"

namespace morva {

/// Thickens evenly between two distances from the camera's plane; equal distances make a step.
struct Fog {
  bool on = false;
  Color color{0.5f, 0.5f, 0.5f, 1};
  float start = 0, end = 300;
};

Fog& fog();

}  // namespace morva
