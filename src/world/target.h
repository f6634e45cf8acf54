// What the player has chosen in the world, whoever shows it.
#pragma once
#include <string>

#include "engine/math/vector.h"
#include "engine/observe/observable.h"

namespace morva {

struct Target {
  enum Type : int32 {
    NON = 0,
    MONSTER = 1,
    VICINAGE = 2,
    FAMILIAR = 3,
    EVENT_BOARD = 4,
    PET_FOOD = 5,
    SELF = 10
  };
  Type type = NON;
  int32 id = -1;
  Vector3 position;              // in the game's own places, while it is shown there
  bool isShown = false;          // by the ring around it
  Observable<std::string> name;  // of what only a script or a thing can name

  void choose(Type newType, int32 newId) { type = newType, id = newId, isShown = true; }
  void unset() { type = NON, id = -1, isShown = false; }
};
Target& target();

}  // namespace morva
