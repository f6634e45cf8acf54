/*
 * Explicitly instantiates Wire for the message log's records, both the whole packets and the units
 * their lists hold.
 */
#include "net/packets/message.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<MesScriptPacketRes>;
template struct Wire<DisplayMessagePacketRes>;
template struct Wire<MesItemaAddUnitPacket>;
template struct Wire<MesItemAddPacketRes>;
template struct Wire<MesItemaAddUnit2Packet>;
template struct Wire<MesItemAdd2PacketRes>;
// When the codec doesn't go on, fields() skips the ID and itemId keeps its 0.
template struct Wire<MesItemPacket>;
template struct Wire<MesRareItemAddPacketRes>;
template struct Wire<MesRareSlotStarItemAddPacketRes>;
template struct Wire<MesRefineResultPacketRes>;
template struct Wire<ItemUsePacketRes>;
template struct Wire<MesSkillPacketRes>;
template struct Wire<MesSkillMasterPacket>;

}  // namespace morva
