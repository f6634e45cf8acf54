/*
 * Builds the codec for the account records, so other sources can link against Wire's members
 * without the heavy codec.h; instantiating also defines each `listed`, whose initializer registers
 * the record.
 */
#include "net/packets/account.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<AvatarUuidPacket>;
template struct Wire<CustomerUuidPacket>;
template struct Wire<VicinageCustomerUuidPacket>;
template struct Wire<AvatarNamePacketRes>;
template struct Wire<MigrationPacket>;
template struct Wire<MigrationResultPacket>;
template struct Wire<ClientDataPacket>;
template struct Wire<BanNoticePacketRes>;
template struct Wire<LogoutTimerPacketRes>;
template struct Wire<BotReportPacket>;

}  // namespace morva
