// What a character's client keeps on the server: its shortcuts, and the item used by itself.
#pragma once
#include "net/packets/account.h"
#include "net/packets/bag.h"

namespace morva::sample {

/// Everybody begins with a few shortcuts.
ClientDataPacket firstShortcuts();

struct ClientData {
  ClientDataPacket shortcuts = firstShortcuts();
  AutoUseItemPacket autoItem{.type = -1, .hp_max_value = 100, .mp_max_value = 100, .active = 1};
};

}  // namespace morva::sample
