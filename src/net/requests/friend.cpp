#include "net/requests/friend.h"

#include "net/packets/friend.h"
#include "state/customer.h"
#include "state/party.h"

namespace morva {

void FriendInvite(int32 user) { send(PI_FriendInvite, PlayerUuidPacket{user}); }

Task<Reply<ResultPacket>> FriendRemove(int32 user, CancelToken token) {
  auto& friends = customer().part<Friends>();
  if (const auto* who = friends.find(user)) friends.struckOff = *who;
  friends.remove(user);
  customer().raise(CHANGE_FLAG::FRIEND);
  co_return co_await ask<ResultPacket>(PI_FriendRemove, PlayerUuidPacket{user}, kPatience, token);
}

}  // namespace morva
