// The title: brings the game up to date, and lets the player in.
#include "audio/bgm_manager.h"
#include "audio/library/audio_manager.h"
#include "audio/se_manager.h"
#include "bridge/account/auth_manager.h"
#include "bridge/account/auth_morva_lumo.h"
#include "bridge/download.h"
#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "engine/task/worker.h"
#include "foundation/localized_text.h"
#include "foundation/platform/attribution.h"
#include "foundation/platform/platform_utility.h"
#include "foundation/platform/push.h"
#include "foundation/setting.h"
#include "gfx/archives/native_unzip.h"
#include "net/client_socket.h"
#include "scenes/start/permission_check.h"
#include "scenes/start/start_scene.h"
#include "scenes/title/maintenance_window.h"
#include "scenes/title/title_display.h"
#include "scenes/title/title_menu.h"
#include "scenes/title/world_entry.h"
#include "scenes/web/notice_view.h"
#include "state/configuration.h"
#include "state/feature_config.h"
#include "state/master/load.h"
#include "state/resource_files.h"
#include "state/servers.h"
#include "state/web_checks.h"
#include "text/banned_words.h"
#include "ui/in_app/ask.h"
#include "ui/in_app/consented_download.h"
#include "ui/in_app/in_app_create.h"

namespace morva {
namespace {

constexpr double kForever = std::numeric_limits<double>::infinity();

/// Tune 0, and all effects: once now, and once more when a first start has downloaded them.
Task<> startSounds(CancelToken token) {
  auto audio = AudioManager::Instance();
  if (!audio) co_return;
  co_await until([=] { return !audio || audio->IsReady(); }, kForever, token);
  if (auto music = BGMManager::Instance()) {
    music->Initialize();
    music->Play("0", true, true);
  }
  if (auto effects = SEManager::Instance()) co_await effects->InitializeAsync();
}

/// Ends only for game masters, who may look in all the same.
Task<> stayClosed(bool gameMaster, CancelToken token) {
  auto window = InAppCreate<MaintenanceWindow>();
  window->OpenWebView(GetNoticeUrl());
  if (gameMaster) window->ShowDebugButton();
  co_await until([=] { return !window; }, kForever, token);
}

/// Ends only with the application, which has to be replaced by a newer one.
Task<> demandNewApplication(CancelToken token) {
  const bool fromStore = Setting::GetDistribution() == Setting::DISTRIBUTION_GOOGLE;
  const auto* message = fromStore ? "app_update_googleplay_dialog" : "app_update_tarvex_dialog";
  const auto newer =
      fromStore ? "market://details?id=" + Application::identifier() : GetApplicationUpdateURL();
  for (;;) {
    const bool update = co_await askInApp(message, {"to_aply_updata", "open_faqpage"}, token) == 0;
    PlatformUtility::SpawnBrowser(update ? newer : featureConfig().updateApplicationFAQURL, update);
  }
}

Task<std::vector<std::string>> findOutdated() {
  co_return co_await onWorker(getUnknownResourceFiles);
}

Task<bool> update(std::vector<std::string> outdated, CancelToken token) {
  token.throwIfCancelled();
  if (std::ranges::count(outdated, "binSQL.zip")) setReadSQLFlag(false);
  co_return co_await downloadWithConsent(std::move(outdated), token);
}

}  // namespace

class Title : public StartScene {
 public:
  void OnPushGameStartButton() { _entry->start(false); }
  void OnPushQuickStartButton() { _entry->start(true); }
  void OnPushNoticeButton() { showNotices(); }
  void OnPushMenuButton() { _titleMenu->Open(); }
  void OnPushMoveShopButton() { goTo(eScene::ShopPurchase); }
  bool goBack() override { return _titleMenu->goBack() || _noticeView->goBack(); }

 protected:
  Task<bool> begin() override {
    if (auto display = findAny<TitleDisplay>()) display->ShowLogo();
    StartAsync();
    co_return true;
  }

 private:
  Task<> StartAsync() {
    bool open = false;
    try {
      open = co_await check(whileAlive());
    } catch (const std::exception&) {
      logException(std::current_exception(), "while the title made ready");
    }
    if (open)
      letIn();
    else
      goTo(eScene::End);
  }

  Task<bool> check(CancelToken token) {
    const auto account = AuthMorvaLumo::QuilmarID();
    clientSocket().Disconnect();
    if (!co_await PermissionCheck::PermissionProcessAsync(token)) co_return false;
    if (auto push = QlmPush::Instance()) push->Init(account);

    NativeUnzip::serverVersions().clear();
    // All of these are on their way at once.
    auto archives = NativeConnection::DownloadAlwaysUpdatedResourceAsync(token);
    auto loginServers = GetLoginServerAddressAsync(token);
    auto texts = RegionManager::UpdateLanguageDataAsync(GetDownloadURL(), token);
    auto maintenance = IsMaintenanceAsync(token);
    auto newsTime = GetNoticeTimestampAsync(token);
    if (!co_await archives || !co_await loginServers) co_return false;
    auto gameMaster = GMCheckAsync(account, token);
    if (!ReadSettingFile()) co_return false;
    auto outdated = findOutdated();
    startSounds(token);
    if (!co_await texts) co_return false;
    if (co_await maintenance) co_await stayClosed(co_await gameMaster, token);

    if (!featureConfig().isNoCheckAppUpdate) {
      const int32 answer = NativeUnzip::checkAppVersion(Application::version());
      if (answer == 1) co_await demandNewApplication(token);
      if (answer != 0) co_return false;
    }
    if (!co_await update(co_await outdated, token)) co_return false;
    startSounds(token);
    auto words = ReadNGWordAsync([](const std::string& entry) -> std::optional<Bytes> {
      auto content = NativeUnzip::getZipedFile("ngword.zip", entry);
      return content ? std::optional(*content) : std::nullopt;
    });
    const auto changed = co_await newsTime;
    if (!changed) co_return false;
    co_await tellNews(changed->empty() ? "0" : *changed, token);
    co_await words;
    co_return true;
  }

  /// Once for each change.
  Task<> tellNews(std::string changed, CancelToken token) {
    if (changed == preferences().get(Setting::NOTICE_TIME, "0")) co_return;
    preferences().set(Setting::NOTICE_TIME, changed);
    preferences().save();
    co_await _noticeView->ShowAsync(token);
  }

  void letIn() {
    for (auto& button : AuthManager::Get().IsFirstPlay ? _firstPlayObjects : _startObjects)
      button->setActive(true);
    _quickStart->setActive(WorldEntry::IsUseQuickStart());
    if (findAny<AttributionManager>()) return;
    auto& attribution = SceneObject::create("AttributionManager");
    attribution.setPersistent();
    attribution.add<AttributionManager>();
  }

  Task<> showNotices() {
    if (_noticeView->object().active()) co_return;
    co_await _noticeView->ShowAsync(whileAlive());
  }

  Ref<WorldEntry> _entry;
  Ref<TitleMenu> _titleMenu;
  Ref<NoticeView> _noticeView;
  std::vector<Ref<SceneObject>> _startObjects, _firstPlayObjects;
  Ref<SceneObject> _quickStart;  // only for who has played before
  MEMBERS(Title, StartScene, _entry, _titleMenu, _noticeView, _startObjects, _firstPlayObjects,
          _quickStart, OnPushGameStartButton, OnPushQuickStartButton, OnPushNoticeButton,
          OnPushMenuButton, OnPushMoveShopButton)
};

}  // namespace morva
