// The time that figures move in: a frame of a motion lasts 15 of its units, and a second 150.
#pragma once
#include "engine/base/clock.h"

namespace morva {

constexpr float kMotionUnits = .15f;  // in a millisecond

/// As many as this frame of the game has taken.
inline float motionStep() { return float(clock().frameMilliseconds()) * kMotionUnits; }

}  // namespace morva
