/*
 * Queues buffs laid at a position, and their endings, in one list in order of arrival, so that an
 * ending stays behind the beginning it followed.
 */
#include "state/buff_position.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

template <class Change>
void RecievePositionBuff(const Change& change) {
  customer().part<PositionBuffs>().changes.push_back(change);
}
const auto added = on<RecievePositionBuff<PositionBuffPacket>>(PI_PositionBuffAdd);
const auto ended =
    on<RecievePositionBuff<PositionBuffDepletionPacketRes>>(PI_PositionBuffDepletion);

/// The server tells them one by one, too.
void RecievePositionBuffList(const PositionBuffListPacket&) {}
// Takes the packet but changes nothing, or the buffs would be queued twice.
const auto all = on<RecievePositionBuffList>();

}  // namespace
}  // namespace morva
