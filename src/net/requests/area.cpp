/*
 * Sends changes of area and the way out of a closed spot, without waiting; coordinates go out
 * unscaled, as given.
 */
#include "net/requests/area.h"

#include "net/packets/area.h"
#include "net/send.h"

namespace morva {

void SendChangeArea(int32 area, int32 x, int32 z) { send(ChangeAreaPacket{area, x, z}); }
void SendChangePartyOnlyArea(int32 area, int32 x, int32 z, int32 returnArea) {
  send(ChangePartyOnlyAreaPacket{area, x, z, returnArea});
}

void SendGetSavePoint() { send(PI_EscapeFromNoEntry); }

}  // namespace morva
