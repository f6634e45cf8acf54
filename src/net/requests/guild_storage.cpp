#include "net/requests/guild_storage.h"

namespace morva {

Task<Reply<StorageListPacket>> OpenGuildStorage(CancelToken token) {
  return ask<StorageListPacket>(PI_GuildStrageList, kPatience, std::move(token));
}
Task<Reply<ResultPacket>> DepositForGuild(GuildStrageDepositPacket what, CancelToken token) {
  return ask<ResultPacket>(PI_GuildStrageDeposit, what, kPatience, std::move(token));
}
Task<Reply<ResultPacket>> WithdrawFromGuild(GuildStrageDepositPacket what, CancelToken token) {
  return ask<ResultPacket>(PI_GuildStrageWithdraw, what, kPatience, std::move(token));
}
Task<Reply<GuildStorageHistory>> RequestGuildStorageHistory(CancelToken token) {
  return ask<GuildStorageHistory>(PI_GetGuildStrageItemLog, kPatience, std::move(token));
}

}  // namespace morva
