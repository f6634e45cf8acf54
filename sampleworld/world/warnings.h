// What the operators tell a player who has gone too far, or for too long.
#pragma once
#include "net/packets/account.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

inline void ban(Person& who, BanNoticePacketRes::eBan from, int16 hours) {
  who.send(PI_BanNotice, BanNoticePacketRes{int16(from), hours});
}
inline void announceLogout(Person& who, int32 minutes) {
  who.send(PI_LogoutTimer, LogoutTimerPacketRes{minutes});
}

}  // namespace morva::sample
