// How each crop looks as it grows, and what a harvest leaves of it.
#pragma once
#include "state/farm.h"

namespace morva {

/// The numbers of its models; 0 is none.
struct PlantLook {
  int32 plant = 0, fruit = 0;
  bool operator==(const PlantLook&) const = default;
};
PlantLook lookOf(const Plant& plant);

bool isPetEgg(const Plant& plant);
/// Trees bear again; what else grows goes with its harvest.
void reap(Planter& planter);

}  // namespace morva
