/*
 * Builds the codec for the buff records.
 */
#include "net/packets/buff.h"

#include "net/packets/codec.h"

namespace morva {

// Only what its fields() names travels, so a new member must be added there too. A buff of 123405
// is skill 1234 at level 5.
template struct Wire<BuffPacket>;
template struct Wire<BuffListPacket>;
template struct Wire<BuffEndPacket>;
template struct Wire<BuffDepletionPacketRes>;
template struct Wire<PositionBuffListPacket>;
template struct Wire<PositionBuffPacket>;
template struct Wire<PositionBuffDepletionPacketRes>;
template struct Wire<SuspensionPassiveSkillUnit>;
template struct Wire<SuspensionPassiveSkillVector>;
template struct Wire<ChatBuffPacket>;
template struct Wire<FortunePacketRes>;

}  // namespace morva
