/*
 * Sends the three changes to the friend list as requests that settle on a ResultPacket. Inviting
 * has nothing to make up for when no answer is heard, while joining and removing then read the
 * whole list again. Only removal edits the local Friends here, and only after a yes.
 */
#include "net/requests/friend.h"

#include "net/deed.h"
#include "net/packets/friend.h"
#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

void readFriends() { send(PI_FriendList); }

}  // namespace

Settling<ResultPacket> FriendInvite(int32 user, CancelToken token) {
  return askAndSettle<ResultPacket>(PI_FriendInvite, PlayerUuidPacket{user}, kPatience,
                                    std::move(token), kStoredAlready, kToldOnlyOnce);
}
Settling<ResultPacket> FriendJoin(int32 user, CancelToken token) {
  return askAndSettle<ResultPacket>(PI_FriendJoin, PlayerUuidPacket{user}, kPatience,
                                    std::move(token), kStoredAlready, readFriends);
}

Settling<ResultPacket> FriendRemove(int32 user, CancelToken token) {
  return askAndSettle<ResultPacket>(PI_FriendRemove, PlayerUuidPacket{user}, kPatience,
                                    std::move(token), ifGranted([=] {
                                      // Removed before the flag is raised, so that whatever reacts
                                      // to FRIEND finds the user gone already.
                                      customer().part<Friends>().remove(user);
                                      customer().raise(CHANGE_FLAG::FRIEND);
                                    }),
                                    readFriends);
}

}  // namespace morva
