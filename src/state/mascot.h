// The player's mascots, as the server knows them.
#pragma once
#include "net/packets/mascot.h"

namespace morva {

struct OwnMascots {
  std::vector<MascotEquipableNumPacketUnit> owned;
  MascotInformationEquipPacket equipped;
  int32 mostInPlace = 10;  // of one kind

  void atLogin() { *this = {}; }
};

}  // namespace morva
