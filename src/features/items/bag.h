// What the player does with the items in the bag.
#pragma once
#include "net/packets/item.h"

namespace morva {

/// False when it can't be used now. The server tells what it does.
bool useItem(int32 uuid);
/// The first one of these in the bag, if there is one.
bool useItemOfKind(int32 itemID);

/// A crysta in it makes a weapon of the field one of the island's.
bool isIslandWeaponByCrysta(const ItemPacket& weapon);

}  // namespace morva
