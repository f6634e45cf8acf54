// What the player can put on where, for all menus that dress the character.
#pragma once
#include "characters/avatar.h"
#include "state/item.h"

namespace morva {

/// Of the bag, in its order. What is worn as a hat can be worn as a decoration, too.
std::vector<ItemRef> wearables(Morva_Avatar::Slot slot);

/// How the chosen weapon goes with the one that the character fights with. Either may be null.
std::string weaponsInWords(const Item* worn, const Item* chosen);

/// Whether the player wants to see comparisons; remembered on the device.
bool GetCompareDrawFlag();
void SetCompareDrawFlag(bool shown);

}  // namespace morva
