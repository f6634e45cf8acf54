// The mascots that walk beside players.
#pragma once
#include "net/packets/mascot.h"

namespace morva {

/// Whose the player wants to see.
void SendVicinageMascotSetting(int8 whose);

/// Those of another player.
void RequestVicinageMascot(int32 uuid);

/// The player sets them anew. Unless the server agrees, the old ones come back.
void SendEquipMascotList(MascotInformationEquipPacket wish);

}  // namespace morva
