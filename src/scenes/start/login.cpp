// Signs the player's account in.
#include "bridge/account/auth_manager.h"
#include "bridge/account/auth_morva_lumo.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "scenes/start/permission_check.h"
#include "scenes/start/start_scene.h"
#include "scenes/web/notice_view.h"
#include "ui/in_app/ask.h"

namespace morva {
namespace {

Task<> refreshToken() {
  const auto failure = co_await AuthManager::Get().CheckAndRefreshToken();
  if (!failure)
    AuthMorvaLumo::updateAccountData();
  else if (failure->code == AuthManager::AuthRefreshUnknownParamReturn)
    co_await AuthMorvaLumo::replaceToken();  // without a new one, the world may still take the old
}

}  // namespace

class LoginScene : public StartScene {
 public:
  bool goBack() override { return _noticeView->goBack(); }

 protected:
  Task<bool> begin() override {
    PermissionCheck::RequestPostNotifications();
    if (!co_await AuthAsync(whileAlive())) {
      ShowErrorDialogAsync(0, whileAlive());
      co_return false;
    }
    SceneController::Instance()->refreshToken = refreshToken;
    goTo(eScene::ComWebAccess);
    co_return true;
  }

 private:
  static Task<bool> AuthAsync(CancelToken token) {
    if (!AuthMorvaLumo::QuilmarID().empty())
      logInfo("認証済み");
    else if (!co_await AuthMorvaLumo::AuthenticateAsync(token))
      co_return false;
    AuthMorvaLumo::updateAccountData();  // a later pass finds a newer token
    co_return true;
  }

  /// The player reads what the web site knows about it, or gives up.
  Task<> ShowErrorDialogAsync(int32 code, CancelToken token) {
    const std::string message = "<color=#FF0000>" +
                                getRString("miss_authenticat_error_code", code) + "\n" +
                                getRString("good_radio_waves_onece") + "</color>";
    while (co_await askInApp(message, {"open_webpage", "fs_app_end"}, token) == 0)
      co_await _noticeView->ShowAsync(token);
    goTo(eScene::End);
  }

  Ref<NoticeView> _noticeView;
  MEMBERS(LoginScene, StartScene, _noticeView)
};

}  // namespace morva
