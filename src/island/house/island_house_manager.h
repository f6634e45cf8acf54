// The way into a house on the player's island, and out again. Inside, the island's ground, its
// things and its flag give way to those of the room.
#pragma once
#include <optional>

#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "world/object3d.h"

namespace morva {

class IslandObject;

class IslandHouseManager : public Singleton<IslandHouseManager> {
 public:
  /// Its uuid; 0 outdoors.
  static int32 houseInside();
  /// How much nearer than a thing the door has to be to be chosen: what things measure. None
  /// outdoors.
  static std::optional<float> doorDistance(Vector3 player);
  /// The server has the player on the door's other side, where no place of this side counts.
  static bool isPassing();

  /// Gives the house a place for its inside, if it has none yet, and takes the player there.
  Task<> useHouse(Ref<IslandObject> house);
  Task<> leaveHouse();
  /// Has the houses name the places that hold their insides: a layout may be older than the
  /// server's list of places.
  static void matchInsides();

  MEMBERS(IslandHouseManager, Singleton<IslandHouseManager>)

 private:
  struct House {
    int32 uuid = 0, inside = 0, island = 0;  // and the places of both sides
    Vector2 at;
  };
  Task<bool> give(Ref<IslandObject> house);
  /// Behind a dark screen.
  Task<> change(int32 place, Vector3 at, float yaw);
  static Task<bool> show(int32 place, Vector3 at, float yaw);

  House _house;      // that the player is in
  Vector3 _outside;  // where they stood before
  bool _isBusy = false, _isPassing = false;
};

}  // namespace morva
