// What the server gives for coming back each day.
#pragma once
#include "net/ask.h"
#include "net/packets/bonus.h"

namespace morva {

/// The answer's handler puts the card into the store.
Task<Reply<StampSeat>> requestStamp(CancelToken token);

}  // namespace morva
