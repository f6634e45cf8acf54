// What the stars say of the player's day.
#pragma once
#include "net/packets/buff.h"

namespace morva {

struct Fortune {
  int32 state = -1;  // FortunePacketRes::TYPE of the last answer; -1 once it was read
  FortunePacketRes today{.drop = -1};  // until they are asked

  void atLogin() { *this = {}; }
};

}  // namespace morva
