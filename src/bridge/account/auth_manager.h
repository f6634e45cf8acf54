// Signs the player's account in, and keeps its token fresh.
#pragma once
#include <optional>

#include "bridge/account/account_store.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

/// Hears what the phone says of the account.
class QuilmarAuth : public Component {
 public:
  void Login();

  std::function<void(bool signedIn)> AuthCallback;
  std::string lastEvent;

  void OnAuthFinish(std::string result);
  void OnLoginFinish();
  void OnOtherEvent(std::string information) { lastEvent = "OnOtherEvent:" + information; }
  MEMBERS(QuilmarAuth, Component, OnAuthFinish, OnLoginFinish, OnOtherEvent)
};

class AuthManager : public Singleton<AuthManager> {
 public:
  enum AuthErrorCode {
    AuthCreateNetworkError = 5,
    AuthCreateUnkownParamReturn = 6,
    AuthCheckNetworkError = 7,
    AuthRefreshNetworkError = 9,
    AuthRefreshUnknownParamReturn = 10,
    AuthGetUUIDNetWorkError = 11,
    AuthGetUUIDUnknownParamReturn = 12,
  };
  struct Failure {
    AuthErrorCode code;
    int32 status;  // of the service's answer; 0 when none counts
  };
  /// None when all went well.
  using Outcome = std::optional<Failure>;

  /// The one that outlives all scenes; made when it is first wanted.
  static AuthManager& Get();

  /// `authDomain` ends in "/". Forgets the last sign-in.
  void Initialize(std::string authDomain);
  void Reset();
  /// IsDone or IsFailed tells how it went, as soon as the phone knows.
  void Auth();
  bool IsDone() const { return _done; }
  bool IsFailed() const { return _failed; }

  const std::string& QuilmarId() const { return _id; }
  const std::string& GoogleId() const { return _storeId; }
  std::string AuthToken() const { return _account ? _account->AuthToken() : ""; }
  std::string AuthKey() const { return _account ? _account->AuthKey() : ""; }
  bool IsFirstPlay = false;

  /// Asks the service whether the token still counts, and for a new one when it doesn't.
  Task<Outcome> CheckAndRefreshToken();
  Task<Outcome> RefreshToken();
  /// A new account, without any phone.
  Task<Outcome> Create();
  Task<Outcome> GetUUID();

  MEMBERS(AuthManager, Singleton<AuthManager>)

 private:
  void take(bool signedIn);
  void readAccount();

  std::string _domain, _id, _storeId;
  std::optional<AuthAccountData> _account;
  Ref<QuilmarAuth> _phone;
  bool _done = false, _failed = false;
};

}  // namespace morva
