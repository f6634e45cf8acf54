/*
 * Explicitly instantiates Wire for the storage's contents, moves and log.
 */
#include "net/packets/guild_storage.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<StorageListPacket>;
template struct Wire<GuildStrageDepositPacket>;
template struct Wire<GuildStrageItemLogPacket>;
template struct Wire<Compressed<GuildStrageItemLogPacket>>;
// Distinct from GuildStrageLogCompressPacke despite the identical field, hence two instantiations.
template struct Wire<GuildStrageItemLogPackeArray>;
template struct Wire<GuildStrageLogCompressPacke>;

}  // namespace morva
