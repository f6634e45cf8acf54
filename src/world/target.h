// What the player has chosen in the world, whoever shows it.
#pragma once
#include <functional>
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

  void choose(Type newType, int32 newId) {
    letGo(newType, newId);
    isShown = true;
  }
  void unset() {
    letGo(NON, -1);
    isShown = false;
  }
  /// Told of a monster that isn't the target any more.
  std::function<void(int32 uuid)> leaveMonster = [](int32) {};

 private:
  void letGo(Type newType, int32 newId) {
    const auto [oldType, oldId] = std::pair(std::exchange(type, newType), std::exchange(id, newId));
    if (oldType == MONSTER && (newType != MONSTER || newId != oldId)) leaveMonster(oldId);
  }
};
Target& target();

}  // namespace morva
