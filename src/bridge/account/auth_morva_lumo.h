// The game's own way to the account: whoever wants to know who plays asks here.
#pragma once
#include <limits>
#include <string>

#include "engine/task/task.h"

namespace morva::AuthMorvaLumo {

/// Empty until the account is signed in. The settings ACCOUNT_ID and ACCOUNT_TOKEN put another one
/// in its place.
std::string QuilmarID();
std::string QuilmarToken();
std::string QuilmarPass();
std::string GoogleId();

/// Waits until the phone has signed the account in, or has failed. `limit` is in seconds.
Task<bool> AuthenticateAsync(CancelToken token = {},
                             double limit = std::numeric_limits<double>::infinity());
/// Signs the account in anew, as a server no longer takes its token. False when no other one comes
/// of it.
Task<bool> replaceToken(CancelToken token = {});
/// Takes what is known now over into accountData().
void updateAccountData();

}  // namespace morva::AuthMorvaLumo
