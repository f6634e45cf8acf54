/*
 * Builds the wire code of the party and lottery records in one place: each explicit instantiation
 * makes the compiler emit Wire's members for one record type.
 */
#include "net/packets/party.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<PartyLeaderPacket>;
template struct Wire<AvatarDataPacket>;
template struct Wire<AvatarDataArrayPacket>;
template struct Wire<PartyPairPacket>;
template struct Wire<PartyCatalogPacket>;
template struct Wire<BeginPartyLotteryPacket>;
template struct Wire<EndPartyLotteryResultPacket>;
template struct Wire<EnterPartyLotteryPacketResultPacket>;
template struct Wire<IsPartyLotteryResultPacket>;
template struct Wire<PartyLotteryNoticeResultPacket>;

}  // namespace morva
