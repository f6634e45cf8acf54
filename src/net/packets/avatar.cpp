/*
 * Builds the codec for the character records.
 */
#include "net/packets/avatar.h"

#include "net/packets/codec.h"

namespace morva {

// extend_data goes by CreateAvatarDataIndex, so a full one holds CA_MAX = 11 values; the vector
// doesn't enforce that.
template struct Wire<CreateAvatarExtendPacket>;
template struct Wire<CreateAvatarPacket>;
template struct Wire<CreateAvatarPacketRes>;
template struct Wire<AvatarJobPacket>;
template struct Wire<AvatarJobArrayPacket>;
template struct Wire<CharacterRenameTicketUsePacket>;
template struct Wire<DisplayIslandEquipPacket>;

}  // namespace morva
