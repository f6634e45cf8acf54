#include "src/net/packets/account.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<AvatarUuidPacket>;
template struct Wire<CustomerUuidPacket>;
template struct Wire<MigrationPacket>;
template struct Wire<MigrationResultPacket>;
template struct Wire<ClientDataPacket>;

}  // namespace morva
