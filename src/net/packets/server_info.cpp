/*
 * Instantiates Wire for the list that serves both events and flags.
 */
#include "net/packets/server_info.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ServerInfomationUnitPacket>;
template struct Wire<ServerInfomationArrayPacket>;

}  // namespace morva
