/*
 * Files online statuses by avatar uuid. Single packets and both kinds of list run through take, so
 * the latest status of an avatar replaces the one before, and the flag goes up once for each
 * status.
 */
#include "state/friend_status.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void take(const PlayerOnlineStatusPacket& one) {
  customer().part<OnlineStatuses>().all[one.avatarUuid] = one.online_status;
  customer().raise(CHANGE_FLAG::PLAYER_ONLINE_STATUS);
}
const auto ofOne = on<take>(PI_PlayerOnlineStatus, PI_UpdatePlayerOnlineStatus);

void RecieveVicinagePlayerOnlineStatus(const Compressed<PlayerOnlineStatusPacket>& all) {
  for (const auto& one : all) take(one);
}
const auto nearby = on<RecieveVicinagePlayerOnlineStatus>(PI_VicinagePlayerOnlineStatus);

void RecieveGetMultiPlayerOnlineStatus(const Compressed<PlayerOnlineStatusPacket>& all) {
  RecieveVicinagePlayerOnlineStatus(all);
  // Emptied whole, so avatars missing from the answer don't stay pending either.
  customer().part<OnlineStatuses>().pending.clear();
}
const auto many = on<RecieveGetMultiPlayerOnlineStatus>(PI_MultiPlayerOnlineStatus);

}  // namespace
}  // namespace morva
