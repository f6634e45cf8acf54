// The houses on an island.
#pragma once
#include <functional>
#include <optional>

#include "net/packets/basic.h"
#include "net/passage.h"

namespace morva {

/// Whether it may be put away. None when the link ends.
Task<std::optional<bool>> RequestIsPickupHouseAsync(int32 uuid, CancelToken token = {});
/// Its inside gets a place among the owner's. `added` hears so however late.
Settling<ResultPacket> SendHouseAdd(int32 house, int32 island, int32 place,
                                    std::function<void()> added, CancelToken token = {});
/// In, and out again. IslandState::layout is that of the other side then.
Task<Passage> SendHouseIn(int32 house, int32 place, CancelToken token = {});
Task<Passage> SendHouseOut(int32 house, int32 place, CancelToken token = {});

}  // namespace morva
