#include "scenes/game/overflow.h"

#include "engine/object/existing.h"
#include "features/item/window_item_cram.h"
#include "hud/menu_list_display.h"
#include "state/bag.h"
#include "state/customer.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/undisturbed.h"

namespace morva {

/// Not while a menu waits for the server: it would close, and nobody be told how that went. Nor
/// while it holds what it can't give back.
void showOverflow() {
  if (!customer().part<ItemBag>().isAnyWaiting() || Undisturbed::isWanted()) return;
  UIHierarchyManager::Instance()->AllSubHierarchy();
  if (const auto list = existing<MenuListDisplay>()) list->SetMenuListActive(false);
  CreateWindow<WindowItemCram>({});
}

}  // namespace morva
