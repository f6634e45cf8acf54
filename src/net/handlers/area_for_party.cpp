/*
 * Queues notices about areas for parties in the order they come, and raises the flag once the
 * notice is stored.
 */
#include "state/area_for_party.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceivePartyOnlyAreaNotice(const PartyOnlyAreaNoticePacket& notice) {
  customer().part<PartyOnlyArea>().notices.push_back(notice);
  customer().raise(RECIEVED::DATA_PARTY_ONLY_AREA_NOTICE);
}
const auto notice = on<ReceivePartyOnlyAreaNotice>();

}  // namespace
}  // namespace morva
