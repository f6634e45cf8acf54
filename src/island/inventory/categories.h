// What the lists of an island offer: what stands there, what lies ready, and what pets and plants
// take.
#pragma once
#include "features/item/types.h"

namespace morva {

/// Of the things that the player owns on the island, and of the bag.
enum class IslandCategory : uint8 {
  PLACED,        // by kind
  PLACED_APART,  // each of them, by its uuid
  READY,         // in the bag
  PAID,          // beside it
  EGGS,          // that hatch
  LANDS,         // islands that lie in none of the owner's places
  // Pets
  MEAT,
  FISH,
  VEGETABLES,
  DRINKS,
  MINERALS,
  WONDERS,
  SUPPLEMENTS,
  SKILL_EGGS,
  // Plants
  SEEDS,
  MEAT_FERTILIZER,
  FISH_FERTILIZER,
  VEGETABLE_FERTILIZER,
  DRINK_FERTILIZER,
  MINERAL_FERTILIZER,
  WONDER_FERTILIZER,
};

struct IslandCategoryInfo {
  IslandCategory category;
  const char* label;
  ItemBag::Items (*things)();
  const char* whenEmpty = "list_data_empty";

  static const IslandCategoryInfo& of(IslandCategory category);
  /// By the groups of thing_types.h.
  bool canBeNarrowed() const { return category <= IslandCategory::EGGS; }
  bool isPlaced() const { return category <= IslandCategory::PLACED_APART; }
};

}  // namespace morva
