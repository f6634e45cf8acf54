/*
 * Sets the target to a player and opens the menu of nearby players, keeping the uuid for
 * takePlayerOfMenu(), which hands it out once and leaves 0.
 */
#include "hud/player_menu.h"

#include "battle/targeting.h"
#include "foundation/lifetimes.h"
#include "hud/menu_categories.h"

namespace morva {
namespace {
PerScene<int32> theOneAskedFor;
}

void openPlayerMenu(int32 uuid) {
  *theOneAskedFor = uuid;
  setTarget(Target::VICINAGE, uuid);
  openMenu("UI_Menu_VicinagePlayerTarget");
}

int32 takePlayerOfMenu() { return std::exchange(*theOneAskedFor, 0); }

}  // namespace morva
