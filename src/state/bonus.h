// What the server gives for coming back each day.
#pragma once
#include "net/packets/bonus.h"

namespace morva {

struct StampCard {
  StampSeat card;
  void atLogin() { card = {}; }
};

}  // namespace morva
