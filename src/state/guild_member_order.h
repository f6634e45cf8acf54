// In which order the player reads who is in the guild.
#pragma once
#include <vector>

#include "net/packets/guild.h"

namespace morva {

/// By the buttons of UI_Window_GuildMemberSort. It holds until the game ends.
void chooseMemberOrder(int32 order);
std::vector<MemberPacket> sortedMembers();

}  // namespace morva
