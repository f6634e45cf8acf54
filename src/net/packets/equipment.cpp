/*
 * Builds the codec for both forms of worn equipment.
 */
#include "net/packets/equipment.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<EquipChangePacket>;
// EQ_ISLAND_ATTACK is 8, so this holds slots 0 to 7.
template struct Wire<EquipChangePacketDontHaveIslandWeapon>;

}  // namespace morva
