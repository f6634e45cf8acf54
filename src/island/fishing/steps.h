// Cuts frames of whatever length into steps of 1/60 s, so that all see the same game.
#pragma once
#include <utility>

#include "engine/base/clock.h"

namespace morva {

class Steps {
 public:
  /// Those since the last call.
  int32 take() {
    const int64 before = std::exchange(_last, now());
    return int32(_last - before);
  }

 private:
  static int64 now() {
    constexpr double kPerSecond = 60, kRounding = 1e-3;
    return int64(clock().frameTime() * kPerSecond + kRounding);
  }
  int64 _last = now();
};

}  // namespace morva
