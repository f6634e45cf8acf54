/*
 * Gets the account's id, key and token in two ways. Auth() lets QuilmarAuth ask the phone, whose
 * answer comes through AuthCallback to take() and ends in _done or _failed. The tasks ask the
 * service at _domain instead and return a Failure, or nothing when all went well. Initialize() has
 * to come before either, as it sets up _account, _phone and _domain. Keys and tokens from both
 * ways are saved in _account.
 */
#include "bridge/account/auth_manager.h"

#include "engine/base/log.h"
#include "engine/host/host.h"
#include "engine/http/http.h"
#include "engine/settings/settings.h"
#include "state/servers.h"

namespace morva {
namespace {

constexpr size_t kTokenLength = 32;

/// An address's value travels escaped, whatever it holds. The player waits behind a dark screen,
/// and their character may stand in the world already.
Task<HttpResponse> ask(std::string address, std::string account) {
  constexpr double kToAnswer = 10;
  auto field = urlForm({{"at", account}});
  co_return co_await http({.url = address + "?" + field, .timeOut = kToAnswer});
}

/// Whether any answer came at all.
bool reached(const HttpResponse& answer) { return answer.status != 0; }

}  // namespace

void QuilmarAuth::Login() {
  host().signIn(object().name(), {.account = settings().text("ACCOUNT_URL") + "/main/ja/",
                                  .officialSite = OfficialURL(),
                                  .contact = OfficialURL()});
}

// Only SUCCESS and the listed failures decide the sign-in. Any other result is just noted, and
// neither IsDone() nor IsFailed() becomes true by it.
void QuilmarAuth::OnAuthFinish(std::string result) {
  constexpr std::string_view failures[] = {
      "ERROR_PERMISSION_CANCELLED", "ERROR_CANT_FIND_GOOGLE_ACCOUNT", "INTENT_ACCESS_PERMISSION"};
  bool signedIn = result == "SUCCESS";
  if (signedIn || std::ranges::find(failures, result) != std::end(failures)) {
    if (AuthCallback) AuthCallback(signedIn);
  } else {
    lastEvent = "OnAuthFinish:" + result;  // the phone goes on asking the player
  }
}

void QuilmarAuth::OnLoginFinish() {
  lastEvent = "OnLoginFinish";
  if (AuthCallback) AuthCallback(true);
}

AuthManager& AuthManager::Get() {
  if (auto there = Instance()) return *there;
  auto& object = SceneObject::create("com.quilmar.auth.AuthManager");
  object.setPersistent();
  return object.add<AuthManager>();
}

void AuthManager::Initialize(std::string authDomain) {
  // Goes first, because it destroys the former QuilmarAuth before another is hung under this
  // object.
  Reset();
  _phone = SceneObject::create("QuilmarAuth", &object()).add<QuilmarAuth>();
  _domain = std::move(authDomain);
}

void AuthManager::Reset() {
  // Reads the stored key and token again, so they outlast a reset, while the id and the flags are
  // cleared.
  _account.emplace();
  _id.clear();
  _done = _failed = false;
  if (_phone) destroyNow(Ref(_phone->object()));
}

void AuthManager::Auth() {
  // Cleared before the phone is asked, so that nobody who polls the flags takes the last outcome
  // for this one. The callback is set before Login() for an answer that comes at once.
  _done = _failed = false;
  _phone->AuthCallback = bind(this, &AuthManager::take);
  _phone->Login();
}

void AuthManager::take(bool signedIn) {
  try {
    if (signedIn) readAccount();
    // Not reached if readAccount() throws, for instance when the token can't be enciphered. _done
    // then stays false from Auth(), and the line at the end makes that a failure, so one of the
    // two flags is set after every answer.
    _done = signedIn;
  } catch (const std::exception&) {
    logException(std::current_exception(), "while the account was read");
  }
  _failed = !_done;
}

void AuthManager::readAccount() {
  const auto account = host().account();
  _account->SaveAuthToken(account.token);
  _id = account.id;
  _storeId = account.storeId;
}

Task<AuthManager::Outcome> AuthManager::CheckAndRefreshToken() {
  if (AuthToken().empty()) co_return co_await RefreshToken();
  auto answer = co_await ask(_domain + "auth_check", AuthToken());
  if (!reached(answer)) co_return Failure{AuthCheckNetworkError, answer.status};
  // A new token is fetched only if the service answers 200 with some text other than "true". With
  // "false" it is refreshed; with status 500 or an empty body the present token is kept and the
  // check counts as passed.
  if (answer.status == 200 && !answer.body.empty() && answer.body != "true")
    co_return co_await RefreshToken();
  co_return std::nullopt;
}

Task<AuthManager::Outcome> AuthManager::RefreshToken() {
  auto answer = co_await ask(_domain + "auth", AuthKey());
  if (!reached(answer)) co_return Failure{AuthRefreshNetworkError, answer.status};
  if (answer.status != 200) co_return Failure{AuthRefreshUnknownParamReturn, answer.status};
  // The body must be the bare token: with a line break behind it, it would have 33 characters and
  // be refused, and the old token would stay. The status is given as 0, because the answer's own
  // 200 would look like success.
  if (answer.body.size() != kTokenLength) co_return Failure{AuthRefreshUnknownParamReturn, 0};
  _account->SaveAuthToken(answer.body);
  co_return std::nullopt;
}

Task<AuthManager::Outcome> AuthManager::Create() {
  auto answer = co_await http({.url = _domain + "auth_create"});
  if (!reached(answer)) co_return Failure{AuthCreateNetworkError, answer.status};
  if (answer.status != 200 || answer.body.empty())
    co_return Failure{AuthCreateUnkownParamReturn, answer.status};
  // Only the key is new here. The token that belongs to it comes with RefreshToken(), which sends
  // this key.
  _account->SaveAuthKey(answer.body);
  co_return std::nullopt;
}

Task<AuthManager::Outcome> AuthManager::GetUUID() {
  auto answer = co_await ask(_domain + "getQlmid", AuthToken());
  if (!reached(answer)) co_return Failure{AuthGetUUIDNetWorkError, answer.status};
  if (answer.status != 200) co_return Failure{AuthGetUUIDUnknownParamReturn, answer.status};
  _id = answer.body;
  co_return std::nullopt;
}

}  // namespace morva
