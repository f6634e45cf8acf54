#include "scenes/title/up_to_date.h"

#include "audio/bgm_manager.h"
#include "audio/library/audio_manager.h"
#include "audio/se_manager.h"
#include "bridge/account/account_data.h"
#include "bridge/connection.h"
#include "bridge/download.h"
#include "bridge/mend_archives.h"
#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/host/host.h"
#include "engine/task/worker.h"
#include "foundation/localized_text.h"
#include "foundation/platform/platform_utility.h"
#include "foundation/screen_signals.h"
#include "foundation/setting.h"
#include "gfx/archives/native_unzip.h"
#include "scenes/title/maintenance_window.h"
#include "state/master/load.h"
#include "state/resource_files.h"
#include "state/servers.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "state/text_corrections.h"
#include "state/web_checks.h"
#include "text/banned_words.h"
#include "ui/in_app/ask.h"
#include "ui/in_app/consented_download.h"
#include "ui/in_app/in_app_create.h"

namespace morva {
namespace {

/// Tune 0, and all effects: once now, and once more when a first start has downloaded them.
Task<> startSounds(CancelToken token) {
  auto audio = AudioManager::Instance();
  if (!audio) co_return;
  co_await until([=] { return !audio || audio->IsReady(); }, token);
  if (auto music = BGMManager::Instance()) {
    music->Initialize();
    music->UnLock();  // a script of the last world may have locked its tune
    music->Play("0", true, true);
  }
  if (auto effects = SEManager::Instance()) co_await effects->InitializeAsync();
}

/// Ends only for game masters, who may look in all the same.
Task<> stayClosed(bool gameMaster, CancelToken token) {
  auto window = InAppCreate<MaintenanceWindow>();
  window->OpenWebView(GetNoticeUrl());
  if (gameMaster) window->ShowDebugButton();
  co_await until([=] { return !window; }, token);
}

/// Ends only with the application, which has to be replaced by a newer one.
Task<> demandNewApplication(CancelToken token) {
  const bool fromStore = Setting::GetDistribution() == Setting::DISTRIBUTION_GOOGLE;
  const auto* message = fromStore ? "app_update_googleplay_dialog" : "app_update_tarvex_dialog";
  const auto newer =
      fromStore ? "market://details?id=" + host().packageName() : GetApplicationUpdateURL();
  for (;;) {
    const bool update = co_await askInApp(message, {"to_aply_updata", "open_faqpage"}, token) == 0;
    PlatformUtility::SpawnBrowser(update ? newer : featureConfig().updateApplicationFAQURL, update);
  }
}

/// 0 when this application may play, 1 when it is too old.
int32 checkVersion() {
  return featureConfig().isNoCheckAppUpdate ? 0
                                            : NativeUnzip::checkAppVersion(Application::version());
}

Task<std::vector<std::string>> findOutdated() {
  co_return co_await onWorker(getUnknownResourceFiles);
}

struct LastLook {
  std::optional<double> time;  // of the real time
};
Global<LastLook> lastLook;

/// Those of a damaged archive are read once it has come anew.
Task<> readBannedWords(CancelToken token) {
  const auto read = [](const std::string& entry) -> std::optional<Bytes> {
    auto content = NativeUnzip::getZipedFile("ngword.zip", entry);
    return content ? std::optional(*content) : std::nullopt;
  };
  if (co_await ReadNGWordAsync(read)) co_return;
  co_await NativeConnection::mendArchives(std::move(token));
  co_await ReadNGWordAsync(read);
}

Task<bool> update(std::vector<std::string> outdated, CancelToken token) {
  token.throwIfCancelled();
  for (const char* archive : {"binSQL.zip", "faith.zip"})
    if (std::ranges::count(outdated, archive)) setReadSQLFlag(false);
  co_return co_await downloadWithConsent(std::move(outdated), token);
}

}  // namespace

Task<Visitor> BringUpToDate(CancelToken token) {
  std::optional<WaitingMark> waiting(std::in_place);
  if (isFlgConfigOld() && !co_await ReadFlgConfigAsync(token)) co_return Visitor::Nobody;
  // All of these are on their way at once.
  auto archives = NativeConnection::DownloadAlwaysUpdatedResourceAsync(token);
  auto loginServers = GetLoginServerAddressAsync(token);
  auto texts = readTextCorrections(token);
  auto maintenance = IsMaintenanceAsync(token);
  if (!co_await archives || !co_await loginServers) co_return Visitor::Nobody;
  auto gameMaster = GMCheckAsync(accountData().QuilmarID, token);
  if (!ReadSettingFile()) co_return Visitor::Nobody;
  auto outdated = findOutdated();
  startSounds(token);
  co_await texts;
  const bool closed = co_await maintenance;
  const bool isGameMaster = co_await gameMaster;
  waiting.reset();  // from here on it may be the player who is waited for
  if (closed) co_await stayClosed(isGameMaster, token);

  const int32 answer = checkVersion();
  if (answer == 1) co_await demandNewApplication(token);
  if (answer != 0) co_return Visitor::Nobody;
  if (!co_await update(co_await outdated, token)) co_return Visitor::Nobody;
  lastLook->time = clock().realTime();
  startSounds(token);
  co_await readBannedWords(token);
  co_return isGameMaster ? Visitor::GameMaster : Visitor::Player;
}

Task<bool> hasNewData(double holds, CancelToken token) {
  constexpr double kPatience = 10;
  const double now = clock().realTime();
  if (!lastLook->time || now - *lastLook->time < holds) co_return false;
  const WaitingMark waiting;
  const CancelSource waits(/*cancelWhenDestroyed=*/true);
  auto list = NativeConnection::DownloadAlwaysUpdatedResourceAsync({token, waits.token()});
  const bool isTold =
      co_await until([&] { return list.done(); }, kPatience, token) && list.result();
  const bool isNew =
      isTold && (checkVersion() == 1 || getDownLoadSize(co_await findOutdated()) > 0);
  // A silent server is waited for once. Where the line broke, whoever comes in next looks again.
  if (!isNew && !NativeConnection::IsNetworkError()) lastLook->time = now;
  co_return isNew;
}

}  // namespace morva
