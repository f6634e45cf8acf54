#include "net/requests/guild_home.h"

namespace morva {

Task<Reply<ResultPacket>> SendGuildHome(GuildHomeDataPacket home, CancelToken token) {
  return ask<ResultPacket>(PI_GuildHomeEdit, home, /*patience=*/30, std::move(token));
}

void warpSavePoint() { send(PI_WarpSavePoint); }

}  // namespace morva
