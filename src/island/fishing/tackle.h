// What the player fishes with, and where.
#pragma once
#include "engine/base/callback_list.h"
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
  FishingOutfit();
  FishingOutfit(const FishingOutfit&) = delete;
  ~FishingOutfit();

  void putOn(const FishingTackle& tackle);
  /// The server has agreed, and the player's figure is dressed anew.
  bool isWorn() const { return _isWorn; }

 private:
  bool _isWorn = false;
  Subscriptions _listening;
};

}  // namespace morva
