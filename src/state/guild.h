// The player's guild.
#pragma once
#include "net/packets/guild.h"
#include "state/members.h"

namespace morva {

struct Guild : Members<MemberPacket, &MemberPacket::avataruuid> {};

}  // namespace morva
