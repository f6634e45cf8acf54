// Who lives in the wild, and how strong it is there.
#pragma once
#include <span>

#include "engine/base/types.h"

namespace morva::sample {

enum class Kind : int32 { Mushroom = 1, Mouse, Pebble, Giant, Ram };

/// A kind of monster as it is in one area.
struct Breed {
  int32 area;
  Kind kind;
  const char* name;  // in both languages
  int32 level, maxHp, experience, defence;
  int32 least, most;  // damage of a blow

  /// Among its area's figures. Beside the meadow, people come first.
  int32 number() const { return int32(kind) + (area == 260 ? 0 : 40); }
};
std::span<const Breed> allBreeds();

}  // namespace morva::sample
