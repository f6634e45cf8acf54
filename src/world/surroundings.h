// What things in the world ask of the place that they are in. Whoever knows an answer says it here;
// until then the land is flat and empty.
#pragma once
#include <functional>

#include "engine/math/vector.h"

namespace morva {

struct Surroundings {
  /// In the game's own places, as all here.
  std::function<Vector3()> player = [] { return Vector3{}; };
  std::function<void(Vector3 place)> placePlayer = [](Vector3) {};
  std::function<Vector3()> cameraEye = [] { return Vector3{}; };
  std::function<float(float x, float z)> groundHeight = [](float, float) { return 0.f; };
  std::function<bool(float x, float z)> isGround = [](float, float) { return true; };
  /// The player doesn't want to watch what a script shows.
  std::function<bool()> isSkipping = [] { return false; };
};
Surroundings& surroundings();

}  // namespace morva
