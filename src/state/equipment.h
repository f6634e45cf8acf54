// What the player wears, by the items' uuids.
#pragma once
#include "net/packets/equipment.h"

namespace morva {

struct Equipment {
  EquipChangePacket worn;

  /// The last character's stays until the new one's comes.
  void atLogin() {}
};

}  // namespace morva
