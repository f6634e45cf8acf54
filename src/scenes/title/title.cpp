// The title: makes sure that everything is ready, tells the news, and shows the ways into the game.
#include "bridge/account/account_data.h"
#include "bridge/account/auth_manager.h"
#include "engine/base/at_end.h"
#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "foundation/platform/attribution.h"
#include "foundation/platform/push.h"
#include "foundation/screen_signals.h"
#include "foundation/setting.h"
#include "net/client_socket.h"
#include "scenes/start/permission_check.h"
#include "scenes/start/start_scene.h"
#include "scenes/title/clear_cache.h"
#include "scenes/title/migration.h"
#include "scenes/title/save_files.h"
#include "scenes/title/title_display.h"
#include "scenes/title/title_menu.h"
#include "scenes/title/up_to_date.h"
#include "scenes/title/world_entry.h"
#include "scenes/web/notice_view.h"
#include "state/master/load.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"
#include "state/web_checks.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {

// Checks what the game needs before it offers a way in. begin launches StartAsync and returns;
// that runs check and either lets the player in through letIn or goes to the End scene. check
// works in a fixed order: old connection, permissions, data, save files, news. The button methods
// mainly hand their work to _entry, _titleMenu and _noticeView, or run it through doAlone, which
// keeps two longer jobs from overlapping.
class Title : public StartScene {
 public:
  void OnPushGameStartButton() { _entry->start(false); }
  void OnPushQuickStartButton() { _entry->start(true); }
  void OnPushNoticeButton() { showNotices(); }
  void OnPushMenuButton() { _titleMenu->Open(); }
  void OnPushMoveShopButton() { ChangeSceneWithFade(eScene::ShopPurchase); }
  void OnPushClearCacheButton() { doAlone(clearCache); }
  /// For the rest of the run.
  void OnPushPreReleaseButton() {
    setReadSQLFlag(false);
    // As long as this stays 1, check keeps the pre-release button hidden, even from game masters.
    featureConfig().isConnectPreRelease = 1;
    servers().resource = defaultResourceServer();
    makeToast("Connecting to PreReleaseServer");
    goTo(eScene::FirstCheck);
  }
  void OnBeginChangeDevice() {
    _titleMenu->Close();
    doAlone(changeDevice);
  }
  // The menu is asked first; the notice view gets the press only when the menu wasn't open, so one
  // press never reaches both.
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
      // An exception leaves open false, so it ends like a failed check: in the End scene.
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
    clientSocket().Disconnect();
    if (!co_await PermissionCheck::PermissionProcessAsync(token)) co_return false;
    if (auto push = QlmPush::Instance()) push->Init(accountData().QuilmarID);

    // Started here but awaited only after the update, so the two run side by side.
    auto newsTime = GetNoticeTimestampAsync(token);
    const auto visitor = co_await BringUpToDate(token);
    if (visitor == Visitor::Nobody) co_return false;
    _preRelease->setActive(visitor == Visitor::GameMaster &&
                           featureConfig().isConnectPreRelease == 0);
    co_await moveSaveFiles(token);
    const auto changed = co_await newsTime;
    token.throwIfCancelled();  // not every wait before this one listens
    if (!changed) co_return false;
    // An empty time becomes "0", the default that tellNews reads: with nothing stored yet, no
    // notices open.
    co_await tellNews(changed->empty() ? "0" : *changed, token);
    co_return true;
  }

  /// Once for each change.
  Task<> tellNews(std::string changed, CancelToken token) {
    if (changed == preferences().get(Setting::NOTICE_TIME, "0")) co_return;
    // Stored before the view opens, so notices cut short by the end of the game don't open by
    // themselves again until the time changes.
    preferences().set(Setting::NOTICE_TIME, changed);
    preferences().save();
    co_await _noticeView->ShowAsync(token);
  }

  void letIn() {
    for (auto& button : AuthManager::Get().IsFirstPlay ? _firstPlayObjects : _startObjects)
      button->setActive(true);
    _quickStart->setActive(WorldEntry::IsUseQuickStart());
    // The object is persistent, so a later visit to the title finds it and leaves here; whatever
    // is added below runs only when there is none yet.
    if (findAny<AttributionManager>()) return;
    auto& attribution = SceneObject::create("AttributionManager");
    attribution.setPersistent();
    attribution.add<AttributionManager>();
  }

  /// One at a time, whatever else is pressed.
  Task<> doAlone(Task<> (*act)(CancelToken)) {
    if (std::exchange(_isOccupied, true)) co_return;
    // Frees the title on an exception too. The title may be destroyed while act runs, hence the
    // look at the Ref first.
    const AtEnd free([title = Ref(this)] {
      if (title) title->_isOccupied = false;
    });
    co_await act(whileAlive());
  }

  Task<> showNotices() {
    // tellNews may have opened the view already.
    if (_noticeView->object().active()) co_return;
    co_await _noticeView->ShowAsync(whileAlive());
  }

  Ref<WorldEntry> _entry;
  Ref<TitleMenu> _titleMenu;
  Ref<NoticeView> _noticeView;
  std::vector<Ref<SceneObject>> _startObjects, _firstPlayObjects;
  Ref<SceneObject> _quickStart;  // only for who has played before
  Ref<SceneObject> _preRelease;  // only for game masters
  bool _isOccupied = false;
  MEMBERS(Title, StartScene, _entry, _titleMenu, _noticeView, _startObjects, _firstPlayObjects,
          _quickStart, _preRelease, OnPushGameStartButton, OnPushQuickStartButton,
          OnPushNoticeButton, OnPushMenuButton, OnPushMoveShopButton, OnPushClearCacheButton,
          OnPushPreReleaseButton, OnBeginChangeDevice)
};

}  // namespace morva
