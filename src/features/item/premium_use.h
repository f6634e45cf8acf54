// Use of what is in the premium box.
#pragma once
#include "net/packets/basic.h"
#include "state/item.h"

namespace morva {

/// It stands for other things, so many of them for each use.
bool holdsOthers(const Item& item);

/// For the answer to RequestBillingUse: whether it was used, and where to find what was in it.
void tellPremiumUse(const ResultPacket& answer, const ItemRef& item);

}  // namespace morva
