// What leaves a bag for a box, or comes back.
#pragma once
#include "sampleworld/world/bag.h"

namespace morva::sample {

enum class Way { IntoBox, OutOfBox };

/// Both sides hear how each has it now, the box by these ids. Gives what has moved; none when it
/// can't, or there is no such box.
std::optional<ItemPacket> moveThing(Person& who, Bag* box, int32 uuid, int32 count, Way way,
                                    PacketIdToClient changed, PacketIdToClient gone);

}  // namespace morva::sample
