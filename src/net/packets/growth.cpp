/*
 * Generates the wire code for experience, added strengths and skill boosts.
 */
#include "net/packets/growth.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ExpChangePacketRes>;
template struct Wire<PowerUpUnit>;
template struct Wire<PowerUpPacketRes>;
// Same single field as PowerUpPacketRes, yet a distinct type needing its own instantiation.
template struct Wire<PowerUpChangePacketRes>;
template struct Wire<ExtraPowerUpPacketRes>;
template struct Wire<SkillLevelBoost>;
template struct Wire<SkillLevelBoostPacket>;

}  // namespace morva
