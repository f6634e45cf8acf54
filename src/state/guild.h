// The player's guild. Its uuid is 0 without one.
#pragma once
#include "net/packets/guild.h"
#include "state/members.h"

namespace morva {

struct Guild : Members<MemberPacket, &MemberPacket::avataruuid> {
  Information about;

  void atLogin() { members.clear(), about = {}; }
};

}  // namespace morva
