// Asks the web whether the game is open, and what is switched on.
#include "bridge/account/account_data.h"
#include "bridge/account/auth_manager.h"
#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/host/host.h"
#include "foundation/setting.h"
#include "scenes/start/start_scene.h"
#include "state/servers.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "state/web_checks.h"
#include "ui/reconnect.h"

namespace morva {
namespace {

/// None when it doesn't say.
std::optional<bool> says(const std::optional<Json>& answer, std::string_view key) {
  // No answer at all and a value that isn't a boolean both come out as none. Each caller then
  // chooses its own default, and they differ.
  if (!answer) return std::nullopt;
  auto* value = (*answer)[key].as<bool>();
  return value ? std::optional(*value) : std::nullopt;
}

}  // namespace

class ComWebAccess : public StartScene {
 public:
  void OnPushMaintenanceDialogButton() { goTo(eScene::End); }

 protected:
  /// The game may be open again by now.
  void onResume(double secondsAway) override {
    // An absence of kGlance or less leaves the dialog as it is. After a longer one the start is
    // repeated from FirstCheck, which leads through the maintenance question again.
    if (secondsAway > NativeConnection::kGlance && _maintenanceDialog->active())
      goTo(eScene::FirstCheck);
  }

  Task<bool> begin() override {
    auto token = whileAlive();
    co_await ReadResourceURLAsync(token);
    featureConfig().InitLanguageSettring(Setting::GetAppLanguage());
    co_await ReadFlgConfigAsync(token);  // the title asks again if it must
    // During maintenance the set-up ends here as a success: the scene stays on with its dialog,
    // and no account request is sent. The ways on are the dialog's button and onResume.
    if (co_await CheckMaintenance(token)) {
      _maintenanceDialog->setActive(true);
      co_return true;
    }
    // The second question is asked only when the first lets the start go on. If either fails, the
    // sign-in is reset and the road leads to End.
    bool open = co_await OpenBrowserAsync(token) && co_await CheckTitleTransition(token);
    if (!open) AuthManager::Get().Reset();  // the token may have run out: the next start signs in
    goTo(open ? eScene::Title : eScene::End);
    co_return open;
  }

 private:
  static Task<bool> CheckMaintenance(CancelToken token) {
    auto answer = co_await askWebService("api/checkGameMaintenance",
                                         {{"platform_code", Setting::Platform()}}, token);
    auto maintenance = says(answer, "is_game_maintenance");
    if (!maintenance) logError("CheckMaintenance Error");
    // Without a usable answer the game counts as open, and the two account checks that follow
    // decide.
    co_return maintenance.value_or(false);
  }

  /// Whether the account plays for the first time.
  static Task<bool> OpenBrowserAsync(CancelToken token) {
    // The result says whether the start may go on; whether it is the first play is left in
    // AuthManager's IsFirstPlay.
    auto answer = co_await askWebService("api/checkOpenBrowser",
                                         {
                                             {"platform_code", Setting::Platform()},
                                             {"quilmar_id", accountData().QuilmarID},
                                             {"quilmar_token", accountData().QuilmarToken},
                                             {"version", Application::version()},
                                             {"device", host().deviceName()},
                                             {"os", Application::systemDescription()},
                                             {"distribution_code", Setting::DistributionCode()},
                                         },
                                         token);
    // No answer at all lets the start go on and leaves IsFirstPlay untouched, whereas an answer
    // that lacks is_open_browser stops it below.
    if (!answer) {
      logError("InitializeAsync IsNullOrEmpty");
      co_return true;
    }
    auto open = says(answer, "is_open_browser");
    if (!open) {
      logError("InitializeAsync is_open_browser is null");
      co_return false;
    }
    // Either flag is enough: is_open_browser false with register true makes it a first play. A
    // missing register counts as false.
    AuthManager::Get().IsFirstPlay = *open || says(answer, "register").value_or(false);
    co_return true;
  }

  static Task<bool> CheckTitleTransition(CancelToken token) {
    auto answer = co_await askWebService("api/checkDisplayTitle",
                                         {
                                             {"platform_code", Setting::Platform()},
                                             {"quilmar_id", accountData().QuilmarID},
                                             {"quilmar_token", accountData().QuilmarToken},
                                             {"version", Application::version()},
                                         },
                                         token);
    // Stricter than the maintenance check: silence and a plain false both keep the title away, and
    // only the log tells them apart.
    auto shown = says(answer, "is_display_title");
    if (!shown)
      logError("UpdateCheckTitleDisplay Error");
    else if (!*shown)
      logError("CheckTitleTransition false");
    co_return shown.value_or(false);
  }

  Ref<SceneObject> _maintenanceDialog;
  MEMBERS(ComWebAccess, StartScene, _maintenanceDialog, OnPushMaintenanceDialogButton)
};

}  // namespace morva
