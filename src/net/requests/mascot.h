// The mascots that walk beside players.
#pragma once
#include "net/packets/mascot.h"
#include "net/send.h"

namespace morva {

/// Whose the player wants to see.
inline void SendVicinageMascotSetting(int8 whose) { send(MascotDispSettingPacket{whose}); }

}  // namespace morva
