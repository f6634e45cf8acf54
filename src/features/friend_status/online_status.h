// What others read over the player's head: which statuses the player offers themselves, in which
// order, and how one is chosen.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct OfferedStatus {
  int32 status;  // 0 is nothing; up to 7
  bool isShown;  // takes its turn when the player goes from one to the next
};
/// All of them, as this device remembers them.
std::vector<OfferedStatus> offeredStatuses();
void offerStatuses(const std::vector<OfferedStatus>& offered);
std::vector<OfferedStatus> usualStatuses();

int32 ownOnlineStatus();
/// The player reads of it: the line is a text's key, and names the status.
void changeOnlineStatus(int32 status, const char* line);
/// By hand. What it is already is no news.
void chooseOnlineStatus(int32 status);
void chooseNextOnlineStatus();

}  // namespace morva
