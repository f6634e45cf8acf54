#include "scenes/game/login_bonus.h"

#include "bridge/area_warp.h"
#include "engine/base/global.h"
#include "engine/settings/preferences.h"
#include "foundation/calendar.h"
#include "scenes/game/game_scene.h"
#include "state/server_info.h"
#include "ui/web/open_page.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

constexpr auto kKey = "LOGIN_BONUS";  // the day of the last page

struct LoginBonus {
  bool isDue = false, isShown = false;
};
Global<LoginBonus> bonus;

/// 20261223, say.
int32 today() {
  const auto now = Calendar::getInstance();
  return now.get(Calendar::YEAR) * 10000 + now.get(Calendar::MONTH) * 100 +
         now.get(Calendar::DAY_OF_MONTH);
}

}  // namespace

void prepareLoginBonus() { *bonus = {.isDue = preferences().get(kKey, 0) != today()}; }

void skipLoginBonus() {
  preferences().set(kKey, today());
  preferences().save();
}

void greetOfTheDay() {
  if (!bonus->isDue || !AreaManager::Instance()->isNormalField() || isWarpExe() ||
      !CheckIsServerEventIsHeld(SERVER_EVENT_LOGIN_BONUS_FUNCTION))
    return;
  skipLoginBonus();
  *bonus = {.isShown = true};
  WebViewUtil::OpenLoginBonusMenuAsync(
      false, MenuWebView::ViewMode::OneButtonAndTextClose, [] { bonus->isShown = false; },
      GameScene::Instance()->whileAlive());
}

bool isLoginBonusDue() { return bonus->isDue || bonus->isShown; }

}  // namespace morva
