/*
 * Tells who plays, either from the settings or from AuthManager. accountData() is a copy of that:
 * a sign-in reaches it only through updateAccountData(), which replaceToken() calls itself and
 * AuthenticateAsync() leaves to its caller.
 */
#include "bridge/account/auth_morva_lumo.h"

#include "bridge/account/account_data.h"
#include "bridge/account/auth_manager.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/settings/settings.h"
#include "engine/task/waits.h"
#include "foundation/setting.h"

namespace morva {
namespace {

Global<AccountData> theAccount;

// ACCOUNT_ID alone switches both id and token over to the settings; the key and the shop's id
// still come from AuthManager.
bool AccountChange() { return settings().has("ACCOUNT_ID"); }

}  // namespace

AccountData& accountData() { return *theAccount; }

std::string AuthMorvaLumo::QuilmarID() {
  return AccountChange() ? settings().text("ACCOUNT_ID") : AuthManager::Get().QuilmarId();
}
std::string AuthMorvaLumo::QuilmarToken() {
  return AccountChange() ? settings().text("ACCOUNT_TOKEN") : AuthManager::Get().AuthToken();
}
std::string AuthMorvaLumo::QuilmarPass() { return AuthManager::Get().AuthKey(); }
std::string AuthMorvaLumo::GoogleId() { return AuthManager::Get().GoogleId(); }

Task<bool> AuthMorvaLumo::AuthenticateAsync(CancelToken token, double limit) {
  token.throwIfCancelled();
  auto manager = Ref(AuthManager::Get());
  manager->Initialize(settings().text("ACCOUNT_URL") + "/" + Setting::Platform() + "/");
  manager->Auth();
  co_await until([=] { return manager->IsDone() || manager->IsFailed(); }, limit, token);
  // Asked once more, since the wait can also end with a failure or at the limit.
  if (!manager->IsDone()) logError("AuthenticateAsync failed");
  co_return manager->IsDone();
}

Task<bool> AuthMorvaLumo::replaceToken(CancelToken token) {
  constexpr double kToSignIn = 30;  // the way into the world waits for it
  // The token comes from the settings here, so signing in couldn't change it.
  if (AccountChange()) co_return false;
  // A copy, taken before updateAccountData() overwrites it. A sign-in may succeed and still bring
  // the refused token again, and that counts as false.
  const auto refused = accountData().QuilmarToken;
  if (!co_await AuthenticateAsync(token, kToSignIn)) co_return false;
  updateAccountData();
  co_return accountData().QuilmarToken != refused;
}

void AuthMorvaLumo::updateAccountData() {
  accountData() = {QuilmarID(), QuilmarPass(), QuilmarToken(), GoogleId()};
}

}  // namespace morva
