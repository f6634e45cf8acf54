/*
 * Sends the setting as given and waits for no answer.
 */
#include "net/requests/area_party.h"

#include "net/packets/area.h"
#include "net/send.h"

namespace morva {

void SendDrawPartySettings(int32 setting) { send(PartyOnlyPacket{setting}); }

}  // namespace morva
