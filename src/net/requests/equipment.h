// What the player puts on.
#pragma once

namespace morva {

struct EquipChangePacket;

/// All slots. Without the island's weapon the record is an older one.
void SendEquipChange(const EquipChangePacket& worn, bool hasIslandWeapon);

}  // namespace morva
