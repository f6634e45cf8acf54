/*
 * Tells the server the new setting first, then calls PlayerFigure for each neighbour who isn't
 * lost, as the setting bears on how they look.
 */
#include "net/requests/avatar_island_equip.h"

#include "net/packets/avatar.h"
#include "net/requests/position.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/position.h"

namespace morva {

void DisplayIslandEquip(bool shown) {
  using Packet = DisplayIslandEquipPacket;
  send(PI_DisplayIslandEquip, Packet{int8(shown ? Packet::DISPLAY_ON : Packet::DISPLAY_OFF)});
  for (const auto& [uuid, who] : customer().part<Neighbours>().all)
    if (!who.isLost) PlayerFigure(uuid);
}

}  // namespace morva
