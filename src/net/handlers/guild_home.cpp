/*
 * Stores the guild home's data and raises a flag, unless areaID is 0 or port is -1, when the
 * former data stays.
 */
#include "state/guild_home.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveGuildHomeRequest(const GuildHomeDataPacket& home) {
  if (home.areaID == 0 || home.port == -1) return;
  customer().part<GuildHome>().data = home;
  customer().raise(CHANGE_FLAG::GUILD_HOME_UPDATE);
}
const auto guildHome = on<ReceiveGuildHomeRequest>(PI_GuildHomeRequest);

}  // namespace
}  // namespace morva
