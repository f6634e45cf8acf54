#include "hud/field_only.h"

#include "engine/object/existing.h"
#include "engine/ui/opacity_group.h"
#include "hud/menu_list_display.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {

bool isFieldOpen() {
  const auto menus = existing<UIHierarchyManager>();
  return (!menus || menus->GetAllHierarchyCount() == 0) && !isMenuListOpen();
}

void FieldOnly::onCreate() {
  const auto changed = [this] { refresh(); };
  if (auto menus = existing<UIHierarchyManager>())
    menus->OnChangedAllHierarchyCountAction.add(_listening, changed);
  if (auto list = existing<MenuListDisplay>())
    list->OnChangedMenuActiveAction.add(_listening, changed);
  refresh();
}

void FieldOnly::refresh() { sibling<OpacityGroup>()->show(isFieldOpen()); }

}  // namespace morva
