// How often the player has come back to life with a ticket.
#pragma once
#include "net/packets/billing.h"

namespace morva {

struct ResurrectionTickets {
  static constexpr int32 ITEM = 210571;

  ResurrectionTicketUseCountPacketRes uses;  // in the area that was asked for last
  int32 usesIn(int32 area) const { return uses.areaId == area ? uses.useCount : 0; }

  void atLogin() { *this = {}; }
};

}  // namespace morva
