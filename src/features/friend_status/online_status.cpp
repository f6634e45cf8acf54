/*
 * Keeps the player's choice of online statuses in the preferences as two lists of numbers, and
 * sets the player's own status. offeredStatuses rebuilds the list from the preferences on each
 * call, and offerStatuses writes it back. Choosing by hand and stepping to the next both end in
 * changeOnlineStatus, which stores, sends and logs.
 */
#include "features/friend_status/online_status.h"

#include <fmt/ranges.h>

#include <ranges>
#include <sstream>

#include "engine/settings/preferences.h"
#include "foundation/localized_text.h"
#include "net/requests/friend_status.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "ui/log/text_log.h"
#include "ui/status_names.h"

namespace morva {
namespace {

constexpr int32 kStatuses = 8, kHidden = -1;
constexpr const char *kOrderKey = "OnlineStatus", *kShownKey = "ShortCutLineUPOnlineStatus";

/// Up to the first that is no number.
std::vector<int32> readNumbers(const char* key) {
  std::istringstream text(preferences().get(key, std::string()));
  std::vector<int32> numbers;
  // One character is skipped after each number, whatever it is, so "3,-1,5" gives 3, -1 and 5.
  // Empty text gives an empty list.
  for (int32 number; text >> number; text.ignore(1, ',')) numbers.push_back(number);
  return numbers;
}

void writeNumbers(const char* key, const std::vector<int32>& numbers) {
  preferences().set(key, fmt::format("{}", fmt::join(numbers, ",")));
}

}  // namespace

std::vector<OfferedStatus> usualStatuses() {
  std::vector<OfferedStatus> all;
  for (int32 status = 0; status < kStatuses; ++status) all.push_back({status, true});
  return all;
}

// Holds each status from 0 to 7 exactly once, whatever is stored: an order of "5,2,5,9" gives 5,
// 2, 0, 1, 3, 4, 6, 7.
std::vector<OfferedStatus> offeredStatuses() {
  std::vector<OfferedStatus> offered;
  const auto add = [&](int32 status) {
    const bool isKnown = std::ranges::count(offered, status, &OfferedStatus::status);
    if (status >= 0 && status < kStatuses && !isKnown) offered.push_back({status, true});
  };
  for (int32 status : readNumbers(kOrderKey)) add(status);
  for (int32 status = 0; status < kStatuses; ++status) add(status);

  const auto shown = readNumbers(kShownKey);
  const auto isStrange = [](int32 one) { return one < kHidden || one >= kStatuses; };
  // Matched by place, not by value: "5,-1" hides the second one offered. A single number out of
  // range drops the whole list, and then all stay shown, as do places past its end.
  if (std::ranges::none_of(shown, isStrange))
    for (size_t i = 0; i < std::min(shown.size(), offered.size()); ++i)
      offered[i].isShown = shown[i] != kHidden;
  return offered;
}

// Statuses 5 shown and 2 hidden are written as "5,2" and "5,-1".
void offerStatuses(const std::vector<OfferedStatus>& offered) {
  std::vector<int32> order, shown;
  for (const auto& one : offered) {
    order.push_back(one.status);
    shown.push_back(one.isShown ? one.status : kHidden);
  }
  writeNumbers(kOrderKey, order);
  writeNumbers(kShownKey, shown);
  preferences().save();
}

int32 ownOnlineStatus() { return customer().part<OnlineStatuses>().of(customer().loginAvatarUuid); }

void changeOnlineStatus(int32 status, const char* line) {
  const int32 player = customer().loginAvatarUuid;
  customer().part<OnlineStatuses>().beforeAway.erase(player);
  // Without a change nothing is stored or sent, but the line below is still logged.
  if (ownOnlineStatus() != status) {
    customer().part<OnlineStatuses>().all[player] = int16(status);
    SendPlayerOnlineStatus(player, int16(status));
  }
  textLog().say(MSG_INFO, line, onlineStatusName(status));
}

void chooseOnlineStatus(int32 status) {
  if (ownOnlineStatus() != status) changeOnlineStatus(status, "online_status_info"_text);
}

void chooseNextOnlineStatus() {
  const auto offered = offeredStatuses();
  const auto now = std::ranges::find(offered, ownOnlineStatus(), &OfferedStatus::status);
  const auto place = size_t(now - offered.begin());
  // The last step comes back to the present status, so if it is the sole one shown it is chosen
  // again.
  for (size_t step = 1; step <= offered.size(); ++step)
    if (const auto& next = offered[(place + step) % offered.size()]; next.isShown)
      return changeOnlineStatus(next.status, "online_status_lineup_info"_text);
  textLog().say(MSG_INFO, "online_status_notlineup"_text);
}

}  // namespace morva
