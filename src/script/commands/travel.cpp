// Takes the player elsewhere, and heals.
#include "characters/player.h"
#include "presentation/screen/flash.h"
#include "presentation/script/script_min_window.h"
#include "script/engine/interpreter.h"
#include "script/ui/journeys.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva {
namespace {

/// In an area that a party has to itself, the server knows the way out.
int32 goalOf(int32 area) {
  const auto here = AreaManager::Instance();
  if (!here->isPartyOnlyArea()) return area;
  return area == here->getAreaID() ? AreaManager::PARTY_ONLY_AREA_MOVE_ID
                                   : AreaManager::PARTY_ONLY_AREA_RETURN_ID;
}

/// False when the area is closed: then the script goes on.
bool travel(Run& run, int32 area, int32 x, int32 z) {
  constexpr int32 kFirst = 100, kLast = 1'000'000;
  area = goalOf(area);
  if (!areaRules().isEnterable(area)) {
    if (std::exchange(customer().part<ScriptState>().wantsPartyField, false))
      textLog().say(MSG_ERROR, "scriptmanager_fail_partyfield");
    return false;
  }
  run.script.placeOnWay();
  setWarp(area < kFirst || area > kLast ? 0 : area, x * 256, z * 256);
  if (auto window = ScriptMinWindow::Instance()) window->EndWindow();
  run.script.history.findServerCommand();
  run.waitFor(PHASE_SC_WARP);
  return true;
}

void warp(Run& run, int32 area, int32 x, int32 z) {
  run.script.skip = SSF_NOT_SKIP;
  travel(run, area, x, z);
}
const auto warps = commands<warp>(16, 19, Numbered{16, {-1, 0, 1, -1}});

/// Where the way is closed the player may go on skipping.
void warpIfOpen(Run& run, int32 area, int32 x, int32 z) {
  if (travel(run, area, x, z)) run.script.skip = SSF_NOT_SKIP;
}
const auto warpEx = command<warpIfOpen>(209, masked);

void turnAfterWarp(Run& run, int32 player, int32 camera) {
  run.script.nWarpMRotY = player;
  run.script.nWarpCRotY = camera + 180;
}
const auto warpDirections = command<turnAfterWarp>(137, masked);

/// Where the player has chosen to go. Who has chosen nothing stays.
void travelAsChosen(Run& run, int32 window, int32 choice) {
  const bool isMaze = window == TYPE_LABYRINTH;
  const auto journey = journeyOf(window, run.value(choice));
  if (!journey) {
    if (isMaze) SetFlashMonitor(1, 255, 20);
  } else if (travel(run, journey->area, journey->x, journey->z) && isMaze) {
    turnAfterWarp(run, journey->playerYaw, journey->cameraYaw);
  }
}
const auto chosenWarps = command<travelAsChosen>(377);

void runBehind(Run& run, int32 value) { run.script.SetBackScript(value); }
const auto backScripts = command<runBehind>(140, masked, marks);

/// MP stays as it is.
void heal(Run& run) {
  int32 hp = run.code.read<int16>();
  run.code.read<int16>();
  if ((run.opcode - 21) & 1) hp = run.value(hp);
  const auto player = Player::Instance();
  if (hp > 0) player->setHP(std::min(player->status.bHP + hp, int32(player->status.maxHP)));
  run.waitFor(PHASE_SC_HEAL);
}
const auto heals = commands<heal>(21, 24);

void cancelBattle(Run& run, uint8, int32 value) {
  if (value == 1) run.script.SetPlayerDefaultAnimationAndMovement();
}
const auto cancels = command<cancelBattle>(300);

}  // namespace
}  // namespace morva
