// Where the food of a house's pet will lie: a ring on the floor that follows the player's finger.
#pragma once
#include <memory>

#include "battle/target_ring.h"
#include "island/pet_care/house_floor.h"

namespace morva {

class FoodSpot : public TargetRing {
 public:
  /// In the middle of the floor, which begins at `corner`.
  void lay(std::shared_ptr<const PetHouseFloor> floor, Vector3 corner);
  /// There on the screen, or as near to it as a pet can get.
  void aim(Vector2 pixel);

  /// On the floor.
  Vector2 at() const { return _at; }
  Vector2 onScreen() const;

  MEMBERS(FoodSpot, TargetRing)

 protected:
  void onStep() override { UpdatePositionRotation(); }

 private:
  void put(Vector2 at);

  std::shared_ptr<const PetHouseFloor> _floor;
  Vector3 _corner;
  Vector2 _at;
};

}  // namespace morva
