// The game's own way to the account: whoever wants to know who plays asks here.
#pragma once
#include <string>

#include "engine/task/task.h"

namespace morva::AuthMorvaLumo {

/// Empty until the account is signed in. The settings ACCOUNT_ID and ACCOUNT_TOKEN put another one
/// in its place.
std::string QuilmarID();
std::string QuilmarToken();
std::string QuilmarPass();
std::string GoogleId();

/// Waits until the phone has signed the account in, or has failed.
Task<bool> AuthenticateAsync(CancelToken token = {});
/// Takes what is known now over into accountData().
void updateAccountData();

}  // namespace morva::AuthMorvaLumo
