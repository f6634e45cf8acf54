// Makes motions from a few poses each.
#pragma once
#include <map>
#include <set>
#include <vector>

#include "sampleworld/models/figure_file.h"

namespace morva::sample {

struct Pose {
  std::map<int, Vector3> turns;  // bones turned away from rest, in degrees about x, y and z
  Vector3 move;                  // of the body as a whole
  Vector3 size{1, 1, 1};

  /// The same but for these bones, and moved further.
  Pose with(std::map<int, Vector3> others, Vector3 moved = {}) const {
    others.insert(turns.begin(), turns.end());
    return {std::move(others), move + moved, size};
  }
  Vector3 turn(int bone) const {
    auto found = turns.find(bone);
    return found == turns.end() ? Vector3{} : found->second;
  }
};

struct Moment {
  int frame;
  Pose pose;
};

/// `body` is the bone that carries the whole.
FigureMotion::Action act(int frames, int body, const std::vector<Moment>& moments);

}  // namespace morva::sample
