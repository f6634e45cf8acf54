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

}  // namespace
}  // namespace morva
