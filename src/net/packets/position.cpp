/*
 * Instantiates Wire for the movement and emotion records.
 */
#include "net/packets/position.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<PacketPosition>;
// Its own fields() puts a flag byte after mp: conditionex 2 and emotion 0 give 0x80, so only
// conditionex follows.
template struct Wire<PacketUuidPosition>;
template struct Wire<PacketUuidPositionArray>;
template struct Wire<PlayerEmotionPacket>;
template struct Wire<PlayerContinuousEmotionPacket>;
template struct Wire<PlayerLoopEmotionPacket>;
template struct Wire<PlayerOtherEmotionPacketRes>;
template struct Wire<SetPositionPacketRes>;
template struct Wire<EscapeFromNoEntryPacketRes>;

}  // namespace morva
