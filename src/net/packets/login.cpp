/*
 * Explicitly instantiates Wire for the packets that lead from the world list through the account's
 * login to the chosen character's entry.
 */
#include "net/packets/login.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ServerInfomationPacket>;
template struct Wire<ServerListPacketRes>;
template struct Wire<ServerNoticePacketRes>;
template struct Wire<LoginPopulationPacketRes>;
template struct Wire<EnvironmentValuePacketRes>;
// Its id is PI_LoginCustomer, the same as the reply's, not PI_LoginCustomeriPhone.
template struct Wire<LoginCustomeriPhonePacket>;
template struct Wire<LoginCustomerPacket>;
template struct Wire<LoginCustomerChinaPacket>;
template struct Wire<LoginCustomerTestPacket>;
template struct Wire<LoginCustomerPacketRes>;
template struct Wire<LoginRequestPacket>;
template struct Wire<LoginRequestPacketRes>;

}  // namespace morva
