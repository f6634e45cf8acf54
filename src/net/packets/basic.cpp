/*
 * Builds the codec for the shared records.
 */
#include "net/packets/basic.h"

#include "net/packets/codec.h"

namespace morva {

// Has no fields, so reading it from a payload that isn't empty throws.
template struct Wire<ZeroPacket>;
template struct Wire<PacketInt>;
template struct Wire<PacketString>;
template struct Wire<ResultPacket>;
template struct Wire<Primal>;
template struct Wire<PrimalArray>;

}  // namespace morva
