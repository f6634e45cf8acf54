/*
 * Turns status numbers into the localized text that players read. The form with `option` looks up
 * the player's status in the customer's `OnlineStatuses` first, and the note for rows builds on
 * that form.
 */
#include "ui/status_names.h"

#include "bridge/options.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/friend_status.h"

namespace morva {

std::string onlineStatusName(int32 status) {
  // The status is the position here: 0 gives "online_status_none", 7 gives "online_status_friend".
  constexpr const char* kNames[] = {"online_status_none"_text,  "online_status_party"_text,
                                    "online_status_busy"_text,  "online_status_away"_text,
                                    "online_status_guild"_text, "online_status_group"_text,
                                    "online_status_coop"_text,  "online_status_friend"_text};
  return getRString(kNames[status]);
}

std::string onlineStatusName(int32 uuid, int32 option) {
  return option == Options::SETTING_ON
             ? onlineStatusName(customer().part<OnlineStatuses>().of(uuid))
             : getRString("online_status_NoDisplay"_text);
}

std::string onlineStatusNote(int32 uuid, int32 option) {
  // Status 0 has a name too, but a row stays empty for it.
  const bool isShown =
      option == Options::SETTING_ON && customer().part<OnlineStatuses>().of(uuid) != 0;
  return isShown ? onlineStatusName(uuid, option) : "";
}

}  // namespace morva
