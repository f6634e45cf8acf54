/*
 * Explicitly instantiates Wire for the records of the guild home's game, from joining a room to
 * leaving it.
 */
#include "net/packets/minigame.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<GuildHomeMiniGameParticipantPacket>;
template struct Wire<GuildHomeMiniGameParticipantListPacket>;
template struct Wire<JoinGuildHomeMiniGamePacket>;
template struct Wire<JoinGuildHomeMiniGamePacketRes>;
template struct Wire<GuildHomeMiniGameInitialPreparationPacket>;
// Shares number 0x2044 with the sent record and holds that record whole, followed by the
// participants, so a change to the sent layout changes this one too.
template struct Wire<GuildHomeMiniGameInitialPreparationPacketRes>;
template struct Wire<NoticeGuildHomeMiniGameLeaderReadyPacket>;
template struct Wire<GuildHomeMiniGameChoiceRunaPacket>;
template struct Wire<GuildHomeMiniGameChoiceRunaPacketRes>;
template struct Wire<ParticipationRunaPacket>;
template struct Wire<ParticipationRunaPacketListPacket>;
template struct Wire<MidwayParticipationPacket>;
template struct Wire<QuitGuildHomeMiniGamePacketRes>;
template struct Wire<ChangeGuildHomeMiniGameLeaderPacket>;
template struct Wire<GuildHomeMiniGameParentPacketRes>;
template struct Wire<GuildHomeMiniGameRetireListPacket>;
template struct Wire<GuildHomeMiniGameTimePacket>;

}  // namespace morva
