// Values that change over time: the key frames of a scene file and what they move.
#pragma once
#include <vector>

#include "engine/base/types.h"
#include "engine/math/matrix.h"

namespace morva::m3g {

enum class Interpolation : uint8 { LINEAR = 176, SLERP, SPLINE, SQUAD, STEP };

/// Up to four numbers for each time; turns are quaternions, x first.
struct KeyframeSequence {
  struct Keyframe {
    int32 time = 0;
    Vector4 value;
  };
  Interpolation interpolation = Interpolation::LINEAR;
  bool loops = false;
  int32 duration = 0;  // of one round
  int components = 0;
  size_t first = 0, last = 0;  // the key frames that take part; never outside `keyframes`
  std::vector<Keyframe> keyframes;

  /// The value at a time; the sequence must have key frames.
  Vector4 at(int32 time) const;

 private:
  Keyframe neighbour(size_t index) const;
  Vector4 spline(size_t left, float part) const;
  Vector4 squad(size_t left, float part) const;
};

enum class Property : uint32 {
  AMBIENT_COLOR = 257,
  EMISSIVE_COLOR = 262,
  ORIENTATION = 268,
  SCALE = 270,
  TRANSLATION = 275,
};

/// Moves one property of the object that has the track.
struct AnimationTrack {
  int sequence = -1;  // in the world's sequences
  float weight = 1;
  Property property{};
};

}  // namespace morva::m3g
