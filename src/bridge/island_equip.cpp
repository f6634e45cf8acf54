/*
 * Tells the server whether island equipment is to be displayed, as a single DISPLAY_ON or
 * DISPLAY_OFF byte; without a socket the call does nothing.
 */
#include "bridge/island_equip.h"

#include "net/client_socket.h"
#include "net/packets/avatar.h"

namespace morva::NativeConnection {

void DisplayIslandEquip(bool shown) {
  using Packet = DisplayIslandEquipPacket;
  if (auto socket = ClientSocket::Instance())
    socket->SendPacket(PI_DisplayIslandEquip,
                       Packet{int8(shown ? Packet::DISPLAY_ON : Packet::DISPLAY_OFF)});
}

}  // namespace morva::NativeConnection
