// The gods whom characters can serve, and what these grant.
#pragma once
#include <span>

#include "skills/types.h"

namespace morva::sample {

constexpr int8 kFire = 1, kDiscovery = 7;

/// One point of a strength, from a level of faith on.
struct GodsGift {
  int8 god;
  int16 level;
  int32 status;  // as the client numbers it
  Bonus raises;
};
std::span<const GodsGift> giftsOfGods();

struct GodsPower {
  int16 id;
  int8 god;
  int16 level;
  const char* words;
  Bonus raises;
  int32 by;
};
std::span<const GodsPower> powersOfGods();

}  // namespace morva::sample
