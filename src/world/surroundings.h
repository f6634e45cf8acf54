// What things in the world ask of the place that they are in. Whoever knows an answer says it here;
// until then the land is flat and empty, and no script runs.
#pragma once
#include <functional>

#include "engine/math/vector.h"

namespace morva {

struct Surroundings;
Surroundings& surroundings();

struct Surroundings {
  /// In the game's own places, as all here.
  std::function<Vector3()> player = [] { return Vector3{}; };
  std::function<void(Vector3 place)> placePlayer = [](Vector3) {};
  std::function<Vector3()> cameraEye = [] { return Vector3{}; };

  std::function<float(float x, float z)> groundHeight = [](float, float) { return 0.f; };
  std::function<bool(float x, float z)> isGround = [](float, float) { return true; };
  /// As high as the ground is for who walks there: a wall also where one is close by.
  std::function<float(float x, float z)> walkHeight = [](float x, float z) {
    return surroundings().groundHeight(x, z);
  };

  /// They work on something, and the stick moves that instead.
  std::function<bool()> hasHandsFull = [] { return false; };

  // Scripts
  std::function<bool()> isScriptRunning = [] { return false; };
  /// The player does something else meanwhile, as if none ran.
  std::function<bool()> isScriptPaused = [] { return false; };
  /// It wants the field without menus.
  std::function<bool()> closesMenus = [] {
    return surroundings().isScriptRunning() && !surroundings().isScriptPaused();
  };
  std::function<bool()> isWarping = [] { return false; };
  /// It shows a scene, in which only those act whom it placed there.
  std::function<bool()> isScriptMovie = [] { return false; };
  /// The player doesn't want to watch what a script shows.
  std::function<bool()> isSkipping = [] { return false; };
};

}  // namespace morva
