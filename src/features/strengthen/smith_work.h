// What a smith can do for the player, what it takes, and how much of that there is.
#pragma once
#include "state/item.h"
#include "state/master/strengthen.h"
#include "ui/list/requirements.h"

namespace morva {

enum class SmithMode : int32 { STRENGTH, CREATE, REFINE };

struct SmithWork {
  SmithRecipe recipe;
  ItemRef equipment;  // what is strengthened; none when something new is made
  ItemRef product;
  bool isNew = false;  // nothing is newer

  /// What the product will be, of equipment as it is sold.
  ItemRef preview() const;
};

/// The newest first. Strengthened items that bear one name have numbers.
std::vector<SmithWork> smithWorks(int32 registerID, SmithMode mode);

/// The equipment first, if there is any: that may be locked or worn.
std::vector<Requirement> needsOf(const SmithWork& work);
/// In money, red for who is too poor.
std::string priceText(int32 price);

/// Pieces that can be strengthened.
std::vector<ItemRef> piecesOf(int32 itemID);

}  // namespace morva
