/*
 * Instantiates Wire for the relic records, and for the list of set crystals, which also comes as a
 * payload of its own.
 */
#include "net/packets/relic.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<RelicCrystalPacket>;
template struct Wire<RelicCrystalItemPacket>;
template struct Wire<RelicCrystalSettingItemPacket>;
template struct Wire<Compressed<RelicCrystalSettingItemPacket>>;
template struct Wire<RelicGlassPacket>;
template struct Wire<RelicInfoPacketRes>;
template struct Wire<RelicCrystalDestroyPacket>;
template struct Wire<RelicCrystalDestroyPacketRes>;
// The old place is a whole nested crystal of 11 bytes; the three new values follow it directly, 14
// in all.
template struct Wire<RelicCrystalMovePacket>;
template struct Wire<RelicGlassSetTypePacket>;
template struct Wire<RelicGlassGetTypePacket>;
template struct Wire<GenerateRelicCrystaPacket>;
template struct Wire<GenerateRelicCrystaPacketRes>;

}  // namespace morva
