/*
 * Builds the codec for the faith records.
 */
#include "net/packets/faith.h"

#include "net/packets/codec.h"

namespace morva {

// Faith n is bit n - 1 of unlockFaithBitFlg: faith 3 is 0x4.
template struct Wire<FaithStatusInfoPacket>;
template struct Wire<FaithLevelInfoPacket>;
template struct Wire<FaithInfoPacket>;
template struct Wire<FaithChangePacket>;
template struct Wire<FaithChangePacketRes>;
template struct Wire<FaithChangeSkillPacket>;

}  // namespace morva
