// The player's mascots, as the server knows them.
#pragma once
#include <optional>

#include "net/packets/mascot.h"

namespace morva {

struct OwnMascots {
  std::vector<MascotEquipableNumPacketUnit> owned;
  MascotInformationEquipPacket equipped;
  std::optional<MascotInformationEquipPacket> asked;  // until the server answers
  const MascotInformationEquipPacket& wanted() const { return asked ? *asked : equipped; }
  int32 mostInPlace = 10;  // of one kind

  void atLogin() { *this = {}; }
};

}  // namespace morva
