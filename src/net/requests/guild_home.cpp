/*
 * Sends an edited guild home, and asks for the home as the server has it when no answer is heard.
 */
#include "net/requests/guild_home.h"

namespace morva {

Settling<ResultPacket> SendGuildHome(GuildHomeDataPacket home, CancelToken token) {
  return askAndSettle<ResultPacket>(PI_GuildHomeEdit, home, /*patience=*/30, std::move(token),
                                    kStoredAlready, [] { send(PI_GuildHomeRequest); });
}

void warpSavePoint() { send(PI_WarpSavePoint); }

}  // namespace morva
