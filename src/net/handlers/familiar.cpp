/*
 * Queues departures and news of familiars in two separate lists and raises a flag for whoever
 * reads them. The order between a departure and a piece of news is not kept.
 */
#include "state/familiar.h"

#include "net/on.h"
#include "net/packets/basic.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveFamiliarUnsummon(const FamiliarUnsummonPacket& one) {
  customer().part<Familiars>().departed.push_back(one);
  customer().raise(RECIEVED::DATA_FROM_SERVER_FAMILIAR_UNSUMMON);
}
const auto departed = on<RecieveFamiliarUnsummon>();

void RecieveFamiliarInfo(const FamiliarInfoPacket& one) {
  // Nothing is merged: two packets about the same familiar leave two entries, the later one
  // behind.
  customer().part<Familiars>().news.push_back(one);
  customer().raise(RECIEVED::DATA_FROM_SERVER_FAMILIAR_INFO);
}
const auto news = on<RecieveFamiliarInfo>();

// The packet carries nothing to store, so the flag is the whole message.
void RecieveFamiliarStop(const ZeroPacket&) {
  customer().raise(RECIEVED::DATA_FROM_SERVER_FAMILIAR_STOP);
}
const auto stopped = on<RecieveFamiliarStop>(PI_FamiliarStop);

}  // namespace
}  // namespace morva
