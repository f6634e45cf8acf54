// Arithmetic that is defined for every input, as the game's rules expect it.
#pragma once
#include <concepts>
#include <limits>

#include "engine/base/types.h"

namespace morva {

/// A float becomes a whole number: cut towards 0; beyond the type's ends, its end; no number is 0.
template <std::integral Whole>
constexpr Whole toWhole(double value) {
  constexpr double low = double(std::numeric_limits<Whole>::min());
  constexpr double high = double(std::numeric_limits<Whole>::max());
  if (value != value) return 0;
  if (value <= low) return std::numeric_limits<Whole>::min();
  if (value >= high) return std::numeric_limits<Whole>::max();
  return Whole(value);
}

/// x / 0 is 0; the smallest number / -1 wraps to itself.
template <std::integral Whole>
constexpr Whole divide(Whole value, Whole by) {
  if (by == 0) return 0;
  if constexpr (std::signed_integral<Whole>)
    if (by == Whole(-1)) return Whole(Whole(0) - value);
  return value / by;
}

/// The rest to `divide`: x % 0 is 0, and nothing remains of a division by -1.
template <std::integral Whole>
constexpr Whole remainder(Whole value, Whole by) {
  if (by == 0) return 0;
  if constexpr (std::signed_integral<Whole>)
    if (by == Whole(-1)) return 0;
  return value % by;
}

}  // namespace morva
