/*
 * Compiles the status records' wire code once, so that other sources only link to it.
 */
#include "net/packets/status.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<AvatarBasicStatus>;
template struct Wire<AvatarStatus>;
template struct Wire<CheckStatusPacketRes>;
template struct Wire<HpMpChangePacketRes>;
template struct Wire<StatusAllocationPacket>;

}  // namespace morva
