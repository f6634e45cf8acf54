/*
 * Opens the guild's storage, moves things into and out of it, and reads its log. Depositing and
 * withdrawing send the same packet type and differ only in the id.
 */
#include "net/requests/guild_storage.h"

#include "net/requests/bag.h"

namespace morva {

Task<Reply<StorageListPacket>> OpenGuildStorage(CancelToken token) {
  return ask<StorageListPacket>(PI_GuildStrageList, kPatience, std::move(token));
}
Settling<ResultPacket> DepositForGuild(GuildStrageDepositPacket what, CancelToken token) {
  // The bag is asked for only when no answer is heard, as nobody knows then whether the thing has
  // left it.
  return askAndSettle<ResultPacket>(PI_GuildStrageDeposit, what, kPatience, std::move(token),
                                    kStoredAlready, SendItemList);
}
Settling<ResultPacket> WithdrawFromGuild(GuildStrageDepositPacket what, CancelToken token) {
  return askAndSettle<ResultPacket>(PI_GuildStrageWithdraw, what, kPatience, std::move(token),
                                    kStoredAlready, SendItemList);
}
Task<Reply<GuildStorageHistory>> RequestGuildStorageHistory(CancelToken token) {
  return ask<GuildStorageHistory>(PI_GetGuildStrageItemLog, kPatience, std::move(token));
}

}  // namespace morva
