#include "scenes/game/overflow.h"

#include "characters/player.h"
#include "engine/object/existing.h"
#include "features/item/window_item_cram.h"
#include "foundation/lifetimes.h"
#include "hud/menu_list_display.h"
#include "state/bag.h"
#include "state/customer.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/undisturbed.h"

namespace morva {
namespace {

PerScene<Ref<WindowItemCram>> window;

Task<> open() { *window = co_await CreateWindowAsync<WindowItemCram>({}); }

}  // namespace

/// Not while a menu waits for the server: it would close, and nobody be told how that went. Nor
/// while it holds what it can't give back.
void showOverflow() {
  if (!customer().part<ItemBag>().isAnyWaiting() || !Player::Instance()->isAlive()) return;
  if (*window || Undisturbed::isWanted()) return;
  UIHierarchyManager::Instance()->AllSubHierarchy();
  if (const auto list = existing<MenuListDisplay>()) list->SetMenuListActive(false);
  open();
}

}  // namespace morva
