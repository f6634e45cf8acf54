/*
 * Explicitly instantiates Wire for the guild home and board packets, so its member code for them
 * is emitted in this translation unit.
 */
#include "net/packets/guild_home.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<GuildHomeDataPacket>;
template struct Wire<GuildBoardMessage>;
template struct Wire<Compressed<GuildBoardMessage>>;
template struct Wire<GuildBoardUpdatePacket>;
template struct Wire<GuildBoardTimeStamp>;
template struct Wire<Compressed<GuildBoardTimeStamp>>;
template struct Wire<GuildBoardTimeStampArray>;

}  // namespace morva
