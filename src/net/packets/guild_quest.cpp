/*
 * Explicitly instantiates Wire for the guild quest packets, both the single quest and the list.
 */
#include "net/packets/guild_quest.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<GuildQuestPacket>;
template struct Wire<GuildQuestArrayPacket>;
template struct Wire<GuildQuestAutoReportPacket>;
template struct Wire<ResultGuildQuestVersionPacket>;

}  // namespace morva
