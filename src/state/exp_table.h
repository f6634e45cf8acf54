// How much experience each level takes.
#pragma once
#include <limits>

#include "engine/base/types.h"

namespace morva {

/// What it takes to leave the level; -1 beyond the last one, 500.
constexpr int32 getNextExp(int32 level) {
  if (level < 0 || level > 500) return -1;
  const int64 n = level;
  const int64 exp = n <= 400 ? n * (n * n * n / 25 + n) : n * n * n * n / 25 + n * n;
  return int32(exp < std::numeric_limits<int32>::max() ? exp : std::numeric_limits<int32>::max());
}

}  // namespace morva
