// The profile card that the server told last, whoever's it is.
#pragma once
#include <memory>

#include "net/packets/profile.h"

namespace morva {

struct ToldProfile {
  std::shared_ptr<CharaProfileAppendPacket> card;

  void atLogin() { *this = {}; }
};

}  // namespace morva
