// What the player wears, by the items' uuids.
#pragma once
#include <optional>

#include "net/packets/equipment.h"

namespace morva {

struct Equipment {
  EquipChangePacket worn;  // as the server says; what the player wishes for waits for its word
  /// What the server's bonuses count, by Morva_Avatar::Slot, while the player tries clothes on.
  std::optional<std::array<int32, 9>> counted;

  /// The last character's clothes stay until the new one's come.
  void atLogin() { counted.reset(); }
};

}  // namespace morva
