/*
 * Stores the player's own online status, sends it and logs it, unless it is the present one
 * already. Stepping to the next goes through the same choice.
 */
#include "features/friend_status/own_status.h"

#include "characters/player.h"
#include "features/friend_status/status_names.h"
#include "foundation/localized_text.h"
#include "net/requests/friend_status.h"
#include "presentation/overlay/text_log.h"
#include "state/customer.h"
#include "state/friend_status.h"

namespace morva {
void chooseOnlineStatus(int32 status) {
  const int32 player = Player::Instance()->avatarUUID;
  auto& known = customer().part<OnlineStatuses>();
  if (known.of(player) == status) return;
  known.all[player] = int16(status);
  SendPlayerOnlineStatus(player, int16(status));
  textLog().SetLog(MSG_INFO, getRString("online_status_info"_text, onlineStatusName(status)));
}

void chooseNextOnlineStatus() {
  constexpr int32 kStatuses = 8;
  const int32 now = customer().part<OnlineStatuses>().of(Player::Instance()->avatarUUID);
  // Goes by number through all eight, and 7 is followed by 0.
  chooseOnlineStatus((now + 1) % kStatuses);
}

}  // namespace morva
