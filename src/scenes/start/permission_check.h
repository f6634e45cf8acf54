// Asks for what the phone lets a game do only with the player's consent.
#pragma once
#include "engine/task/task.h"

namespace morva::PermissionCheck {

/// Once, on phones that know the question.
void RequestPostNotifications();
/// Older phones guard the place of the downloads.
bool mayKeepData();
/// Asks for that. False when the player refuses it.
Task<bool> PermissionProcessAsync(CancelToken token);

}  // namespace morva::PermissionCheck
