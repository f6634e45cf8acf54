/*
 * Decides by asking the menu hierarchy, the list of menus and the surroundings whether the field
 * lies open, and shows or hides an opacity group by the answer in each step.
 */
#include "hud/field_only.h"

#include "engine/object/existing.h"
#include "engine/ui/opacity_group.h"
#include "hud/menu_list_display.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"

namespace morva {

bool isFieldOpen() {
  const auto menus = existing<UIHierarchyManager>();
  return (!menus || menus->GetAllHierarchyCount() == 0) && !isMenuListOpen();
}

// Listens only to what exists at the time of the call, so it should come after both have been
// created.
void onMenusChange(Subscriptions& listening, std::function<void()> refresh) {
  if (auto menus = existing<UIHierarchyManager>())
    menus->OnChangedAllHierarchyCountAction.add(listening, refresh);
  if (auto list = existing<MenuListDisplay>())
    list->OnChangedMenuActiveAction.add(listening, refresh);
}

bool isFieldOnlyShown() {
  const auto& around = uiSurroundings();
  const bool isBuilding = callIfSet(around.headerType) == HeaderDisplayType::IslandMoveObject;
  return isFieldOpen() && !isBuilding && !callIfSet(around.scriptRunning);
}

void FieldOnly::onStep() { sibling<OpacityGroup>()->show(isFieldOnlyShown()); }

}  // namespace morva
