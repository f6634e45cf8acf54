// One side of an exchange between two players: what somebody gives, or wants.
#pragma once
#include <vector>

#include "state/item.h"

namespace morva {

struct TradeTerms {
  static constexpr size_t kMostItems = 5;

  int32 playerUuid = 0;
  int32 money = 0;
  /// Each with its count in userSelectNum, of which 99 fit into a place. Null is an empty place.
  std::vector<ItemRef> items;

  /// So many more of it, or fewer.
  void add(const Item& item, int32 count);
  bool isEmpty() const;

  // Whether the player can give this
  bool isAllChosen() const;   // out of the bag, for what is wanted
  bool isAllThere() const;    // still in the bag
  bool isAllFree() const;     // neither locked nor worn
  bool isAffordable() const;  // the money
  /// What is to be given of this one, with all others of its kind.
  bool isHeld(const Item& item) const;

  // Whether the player can take it
  bool fitsInBag() const;
  /// With what the player gives for it.
  bool fitsInPurse(int32 given) const;
};

}  // namespace morva
