/*
 * Builds the codec for the area records, nested ones included.
 */
#include "net/packets/area.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ChangeAreaPacket>;
template struct Wire<ChangeAreaPacketRes>;
// The nested answer's fields go first, so the order is result, nextarea, x, z. It arrives under
// two ids and bears none itself, so idOf lists it with 0.
template struct Wire<ChangeAreaPacketResAddPosition>;
template struct Wire<ClientOnlyChangeAreaPacket>;
template struct Wire<ChangePartyOnlyAreaPacket>;
template struct Wire<PartyOnlyPacket>;
template struct Wire<PartyOnlyAreaIDPacket>;
template struct Wire<PartyOnlyAreaNoticePacket>;
template struct Wire<BonusJobRemainingTimePacket>;
template struct Wire<PartyOnlyAreaAdmissionJobPacket>;
template struct Wire<PartyOnlyReturnAreaIDPacket>;
template struct Wire<PartyOnlyAreaInfomationPacket>;
template struct Wire<GetPartyOnlyAreaBonusJobPacket>;
template struct Wire<PartyOnlyAreaJobCountPacket>;
template struct Wire<PartyOnlyAreaJobCountArrayPacket>;
template struct Wire<PartyOnlyAreaCreateTimePacket>;

}  // namespace morva
