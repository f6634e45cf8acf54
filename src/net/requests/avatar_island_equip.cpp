#include "net/requests/avatar_island_equip.h"

#include "net/packets/avatar.h"
#include "net/send.h"

namespace morva {

void DisplayIslandEquip(bool shown) {
  using Packet = DisplayIslandEquipPacket;
  send(PI_DisplayIslandEquip, Packet{int8(shown ? Packet::DISPLAY_ON : Packet::DISPLAY_OFF)});
}

}  // namespace morva
