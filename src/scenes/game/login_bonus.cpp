/*
 * Decides once per scene whether the day's page is due, then tries in each frame to open it until
 * the field is free. The day is kept in the preferences, while the scene's own state tells others
 * whether the page is still to come or open.
 */
#include "scenes/game/login_bonus.h"

#include "engine/settings/preferences.h"
#include "foundation/calendar.h"
#include "foundation/lifetimes.h"
#include "scenes/game/game_scene.h"
#include "state/server_info.h"
#include "state/servers.h"
#include "ui/undisturbed.h"
#include "ui/web/open_page.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva {
namespace {

constexpr auto kKey = "LOGIN_BONUS";  // the day of the last page

struct LoginBonus {
  bool isDue = false, isShown = false;
};
PerScene<LoginBonus> bonus;

bool isOffered() { return CheckIsServerEventIsHeld(SERVER_EVENT_LOGIN_BONUS_FUNCTION); }

Task<> open(CancelToken token) try {
  co_await WebViewUtil::OpenLoginBonusMenuAsync(
      false, MenuWebView::ViewMode::OneButtonAndTextClose, [] { bonus->isShown = false; }, token);
} catch (const std::exception&) {
  bonus->isShown = false;  // else scripts would leave the player's menus open ever after
  throw;
}

}  // namespace

// With nothing stored the day reads as 0, which differs from today, so a first start is due. A
// test server never is.
void prepareLoginBonus() {
  *bonus = {.isDue = !servers().isTest() && preferences().get(kKey, 0) != today()};
}

void skipLoginBonus() {
  preferences().set(kKey, today());
  preferences().save();
}

void greetOfTheDay() {
  if (!bonus->isDue || !AreaManager::Instance()->isNormalField() || isWarpExe() || !isOffered() ||
      !isFieldInSight())
    return;
  // Stored before the page opens: one that fails to load isn't tried again today. The assignment
  // below also clears isDue, so the next frame stops at the first test.
  skipLoginBonus();
  *bonus = {.isShown = true};
  open(GameScene::Instance()->whileAlive());
}

bool isLoginBonusShown() { return bonus->isShown; }
// Asks for the offer again each time, so whoever waits for this goes on if the server holds no
// such event, even though isDue stays set.
bool isLoginBonusDue() { return bonus->isShown || (bonus->isDue && isOffered()); }

}  // namespace morva
