// The account's characters in this world, and the one that plays.
#pragma once
#include <memory>
#include <vector>

#include "net/packets/figure.h"

namespace morva {

struct AvatarJobArrayPacket;

struct AccountAvatars {
  std::shared_ptr<PersonaSlotPacket> catalog;
  std::vector<int32> uuids;  // of the catalogue, in its order
  std::shared_ptr<AvatarJobArrayPacket> jobs;

  void atLogin() {}
};

struct MorvaAvatar {
  std::shared_ptr<PersonaFigure> figure = std::make_shared<PersonaFigure>();
  bool sealFlag = false;  // the server holds items and skill levels back

  /// What the server is about to send stays until then.
  void atLogin() { sealFlag = false; }
};

}  // namespace morva
