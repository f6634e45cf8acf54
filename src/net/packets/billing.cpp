/*
 * Builds the codec for the premium box's records.
 */
#include "net/packets/billing.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<BillingItem>;
template struct Wire<BillingItemArray>;
// Pages count from 0: of 3, isEnd() holds at nowpage 2, and also when totalpage is 0.
template struct Wire<BillingItemPage>;
template struct Wire<RequestBillingItemCountPacket>;
template struct Wire<RequestBillingItemCountPacketRes>;
template struct Wire<ResurrectionTicketUsePacketRes>;
template struct Wire<ResurrectionTicketUseCountPacketRes>;
template struct Wire<BillingDataPacket>;

}  // namespace morva
