/*
 * Instantiates Wire for the script and flag records.
 */
#include "net/packets/script.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<EventStartPacket>;
template struct Wire<EventStartPacketRes>;
template struct Wire<EventExecuteRequestPacketRes>;
template struct Wire<EventPausePacket>;
template struct Wire<ScriptUpdateServerValPacket>;
template struct Wire<QuestGiveupPacket>;
template struct Wire<ScriptMonsterPacket>;
template struct Wire<ScriptKillMonsterPacket>;
template struct Wire<FlagUnit>;
template struct Wire<FlagListPacket>;
// The text has no length before it: it ends at a zero, or after 256 characters without one.
template struct Wire<SpecialProcessingPacket>;

}  // namespace morva
