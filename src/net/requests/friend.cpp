#include "net/requests/friend.h"

#include "net/packets/friend.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/party.h"

namespace morva {

void FriendInvite(int32 user) { send(PI_FriendInvite, PlayerUuidPacket{user}); }

void FriendRemove(int32 user) {
  auto& friends = customer().part<Friends>();
  if (const auto* who = friends.find(user)) friends.struckOff = *who;
  friends.remove(user);
  customer().raise(CHANGE_FLAG::FRIEND);
  send(PI_FriendRemove, PlayerUuidPacket{user});
}

}  // namespace morva
