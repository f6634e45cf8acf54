// The guild's storage. One member at a time has it open.
#pragma once
#include "net/deed.h"
#include "net/packets/guild_storage.h"

namespace morva {

/// The store has it then.
Task<Reply<StorageListPacket>> OpenGuildStorage(CancelToken token);
inline void CloseGuildStorage() { send(PI_GuildStrageClose); }

// The server tells unasked what has changed, before it answers
Settling<ResultPacket> DepositForGuild(GuildStrageDepositPacket what, CancelToken token);
Settling<ResultPacket> WithdrawFromGuild(GuildStrageDepositPacket what, CancelToken token);

using GuildStorageHistory = Compressed<GuildStrageItemLogPacket>;
Task<Reply<GuildStorageHistory>> RequestGuildStorageHistory(CancelToken token);

}  // namespace morva
