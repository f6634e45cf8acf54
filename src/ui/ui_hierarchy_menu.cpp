/*
 * Puts a menu on the stack one frame after its start and sets the header and message log to what
 * it wants. The header type found at the start is kept and set again when the menu is destroyed.
 */
#include "ui/ui_hierarchy_menu.h"

#include "engine/task/waits.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {

EnumNames<HeaderDisplayType> enumNames(HeaderDisplayType) {
  using enum HeaderDisplayType;
  return {
      {"PlayerStatus", PlayerStatus},         {"GuildStatus", GuildStatus},
      {"IslandStatus", IslandStatus},         {"IslandLoginSelectStatus", IslandLoginSelectStatus},
      {"IslandMoveObject", IslandMoveObject}, {"Hidden", Hidden},
  };
}

Task<bool> UIHierarchyMenu::InitializeAsync() {
  // Read before setHeaderType below overwrites it. Without a headerType hook nothing is
  // remembered, and onDestroy then leaves the header alone.
  if (uiSurroundings().headerType) _oldHeaderDisplayType = uiSurroundings().headerType();
  co_await nextFrame(whileAlive());
  Add();
  callIfSet(uiSurroundings().setTextLogLines, _textLogLineLimit);
  callIfSet(uiSurroundings().setHeaderType, _headerDisplayType);
  co_return true;
}

void UIHierarchyMenu::onDestroy() {
  if (_oldHeaderDisplayType) callIfSet(uiSurroundings().setHeaderType, *_oldHeaderDisplayType);
  Sub();
}

void UIHierarchyMenu::BackHierarchy() {
  if (auto stack = UIHierarchyManager::Instance()) stack->MenuBackHierarchy();
}

}  // namespace morva
