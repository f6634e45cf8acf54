// The clothes that players wear on the islands, over their equipment.
#pragma once

namespace morva {

/// Whether the player wants to see them.
void DisplayIslandEquip(bool shown);

}  // namespace morva
