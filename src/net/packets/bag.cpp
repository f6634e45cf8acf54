/*
 * Builds the codec for the bag's records, whose members travel in the order of declaration.
 */
#include "net/packets/bag.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ItemUuidPacket>;
template struct Wire<ItemDisposePacket>;
template struct Wire<ItemLockPacket>;
template struct Wire<ItemHealPacket>;
template struct Wire<RecycleAvatarPacket>;
template struct Wire<AutoUseItemPacket>;

}  // namespace morva
