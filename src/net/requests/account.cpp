/*
 * Sends the uuid in a record of its own and awaits no answer.
 */
#include "net/requests/account.h"

#include "net/packets/account.h"
#include "net/send.h"

namespace morva {

void SendGetVicinageCustomerUUID(int32 avatar) {
  send(PI_GetCustomerFromAvatar, AvatarUuidPacket{avatar});
}

}  // namespace morva
