#include "net/packets/growth.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ExpChangePacketRes>;
template struct Wire<ReleaseExpChangePacketRes>;
template struct Wire<QuotaExperiencePacket>;
template struct Wire<ReleaseStatus>;
template struct Wire<ExtraStatusUnit>;
template struct Wire<ExtraStatus>;
template struct Wire<IgniteStatusPacket>;
template struct Wire<PowerUpUnit>;
template struct Wire<PowerUpPacketRes>;
template struct Wire<PowerUpChangePacketRes>;
template struct Wire<ExtraPowerUpPacketRes>;
template struct Wire<SkillLevelBoost>;
template struct Wire<SkillLevelBoostPacket>;

}  // namespace morva
