/*
 * Opens the player's fortune as soon as nothing else claims the screen; a pass that holds it back
 * changes nothing, so a later one tries again.
 */
#include "scenes/game/fortune.h"

#include "presentation/script/fortune_panel.h"
#include "presentation/script/stamp_card.h"
#include "script/engine/script_manager.h"
#include "state/account_ban.h"
#include "state/buff_fortune.h"
#include "state/customer.h"
#include "world/area/area_manager.h"

namespace morva {

void tellFortune() {
  if (customer().part<Fortune>().state == -1) return;
  const auto& script = ScriptManager::Instance()->script();
  // A script that is only next in line counts too.
  const bool isScriptNear = script.isRunning() || script.next.field;
  if (!isScriptNear && customer().part<Ban>().dialog == Ban::STATE_END &&
      (!StampManager::isToCome() || AreaManager::Instance()->isPrivateField()))
    openFortune();
}

}  // namespace morva
