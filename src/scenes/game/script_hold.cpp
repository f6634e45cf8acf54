/*
 * Clears the field for a script, frame by frame: the player is halted, the target dropped, and a
 * single task started that closes the menus once operation is no longer restricted. A flag per
 * scene keeps later frames from starting a second task while the first still waits.
 */
#include "scenes/game/script_hold.h"

#include "characters/player.h"
#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "foundation/lifetimes.h"
#include "presentation/script/script_log.h"
#include "scenes/game/game_scene.h"
#include "scenes/game/login_bonus.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

struct Closing {
  bool isUnderWay = false;
};
PerScene<Closing> closing;

bool hasMenus() {
  return callIfSet(uiSurroundings().menuListShown) ||
         UIHierarchyManager::Instance()->GetMenuHierarchyCount() > 0;
}

Task<> closeMenus(CancelToken token) {
  // Runs however the task ends, also by cancellation. The scene's state may be gone by then, so it
  // is only looked up, not made anew.
  const AtEnd free([] {
    if (auto* now = closing.existing()) now->isUnderWay = false;
  });
  co_await until([] { return !OperationRestrict::Instance()->RestrictFlag(); }, token);
  UIHierarchyManager::Instance()->CloseAllMenus();
}

}  // namespace

void makeRoomForScript() {
  if (isHeldByScript()) Player::Instance()->setMoveValue(0, 0);
  if (!surroundings().closesMenus() || isLoginBonusShown()) return;
  target().unset();
  // The menus are asked about first: were the flag set with none open, no task would run to clear
  // it, and later menus would stay open.
  if (hasMenus() && !std::exchange(closing->isUnderWay, true))
    closeMenus(GameScene::Instance()->whileAlive());
}

}  // namespace morva
