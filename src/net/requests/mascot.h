// The mascots that walk beside players.
#pragma once
#include "net/packets/mascot.h"

namespace morva {

/// Whose the player wants to see.
void SendVicinageMascotSetting(int8 whose);

/// Those of another player.
void RequestVicinageMascot(int32 uuid);

/// The player sets them anew. If the server doesn't agree, the old ones come back.
void SendEquipMascotList(const MascotInformationEquipPacket& wish);

}  // namespace morva
