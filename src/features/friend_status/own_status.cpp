#include "features/friend_status/own_status.h"

#include "characters/player.h"
#include "foundation/localized_text.h"
#include "net/requests/friend_status.h"
#include "presentation/overlay/text_log.h"
#include "state/customer.h"
#include "state/friend_status.h"

namespace morva {
namespace {

constexpr const char* kNames[] = {"online_status_none"_text,  "online_status_party"_text,
                                  "online_status_busy"_text,  "online_status_away"_text,
                                  "online_status_guild"_text, "online_status_group"_text,
                                  "online_status_coop"_text,  "online_status_friend"_text};

}  // namespace

void chooseOnlineStatus(int32 status) {
  const int32 player = Player::Instance()->avatarUUID;
  auto& known = customer().part<OnlineStatuses>();
  if (known.of(player) == status) return;
  known.set(player, int16(status));
  SendPlayerOnlineStatus(player, int16(status));
  textLog().SetLog(MSG_INFO, getRString("online_status_info"_text, getRString(kNames[status])));
}

void chooseNextOnlineStatus() {
  const int32 now = customer().part<OnlineStatuses>().of(Player::Instance()->avatarUUID);
  chooseOnlineStatus((now + 1) % int32(std::size(kNames)));
}

}  // namespace morva
