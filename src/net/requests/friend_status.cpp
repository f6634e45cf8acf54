/*
 * Asks what other characters are up to and tells the player's own status; none of the three
 * requests waits for an answer.
 */
#include "net/requests/friend_status.h"

#include "net/packets/friend.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/friend_status.h"

namespace morva {

void RequestVicinagePlayerOnlineStatus() { send(PI_VicinagePlayerOnlineStatus); }

void RequestMultiPlayerOnlineStatus(std::vector<int32> uuids) {
  if (uuids.empty()) return;
  // Expected before the request goes out, and before the move below takes the uuids away.
  for (int32 uuid : uuids) customer().part<OnlineStatuses>().expect(uuid);
  send(RequestMultiPlayerOnilneStatusPacket{std::move(uuids)});
}

void SendPlayerOnlineStatus(int32 uuid, int16 status) {
  send(PI_UpdatePlayerOnlineStatus, PlayerOnlineStatusPacket{uuid, status});
}

}  // namespace morva
