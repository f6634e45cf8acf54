// What the player fishes with, and where.
#pragma once
#include "state/item.h"

namespace morva {

/// As it was chosen last, of what is still in the bag.
struct FishingTackle {
  ItemRef rod, floater, bait;  // none: not chosen, or gone; baits lie in stacks
  static FishingTackle chosen();
  /// There are a rod and a float in the bag.
  static bool canBeChosen();
  bool isComplete() const { return rod && floater; }
};

/// The player looks at water, and stands on the ground.
bool isAtWater();

/// The player wears rod and float, until this is gone.
class FishingOutfit {
 public:
  FishingOutfit() = default;
  FishingOutfit(const FishingOutfit&) = delete;
  ~FishingOutfit() { takeOff(); }

  void putOn(const FishingTackle& tackle);
  /// The server has agreed.
  bool isWorn() const;
  void takeOff();

 private:
  struct Worn {
    int32 weapon, special;
  };
  std::optional<Worn> _before;
  Worn _tackle{};
};

}  // namespace morva
