#include "hud/player_menu.h"

#include "battle/targeting.h"
#include "hud/menu_categories.h"

namespace morva {

void openPlayerMenu(int32 uuid) {
  setTarget(Target::VICINAGE, uuid);
  openMenu("UI_Menu_VicinagePlayerTarget");
}

}  // namespace morva
