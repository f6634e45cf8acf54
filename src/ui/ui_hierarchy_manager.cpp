#include "ui/ui_hierarchy_manager.h"

#include "ui/all_scenes.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/ui_hierarchy_window.h"
#include "ui/ui_surroundings.h"

namespace morva {
namespace {

const auto placedUIHierarchyManager = inAllScenes<UIHierarchyManager>();

bool isMenu(const UIHierarchyBase& element) {
  return element.type().is(UIHierarchyMenu::classInfo());
}

}  // namespace

void UIHierarchyManager::tell(bool menus, bool windows) {
  OnChangedAllHierarchyCountAction();
  if (menus) OnChangedMenuHierarchyCountAction();
  if (windows) OnChangedWindowHierarchyCountAction();
}

bool UIHierarchyManager::AddHierarchy(UIHierarchyBase& element) {
  if (std::ranges::count(_stack, &element)) return false;
  _stack.push_back(&element);
  tell(isMenu(element), !isMenu(element));
  return true;
}

bool UIHierarchyManager::SubHierarchy(UIHierarchyBase& element, bool forceDestoryFlag) {
  if (!std::erase(_stack, &element)) return false;
  if (!forceDestoryFlag) tell(isMenu(element), !isMenu(element));
  return true;
}

void UIHierarchyManager::AllSubHierarchy() {
  if (_stack.empty()) return;
  bool menus = false, windows = false;
  while (!_stack.empty()) {  // one may take others with it
    auto& top = *_stack.back();
    (isMenu(top) ? menus : windows) = true;
    top.ForcedDestory();
    std::erase(_stack, &top);  // it was ending already
  }
  tell(menus, windows);
}

void UIHierarchyManager::CloseAllMenus() {
  callIfSet(uiSurroundings().showMenuList, false);
  for (auto open = _stack.size(); open > 0 && GetMenuHierarchyCount() > 0; --open)
    TopSubHierarchy();
  if (GetMenuHierarchyCount() > 0) AllSubHierarchy();
}

void UIHierarchyManager::TopSubHierarchy() {
  auto restriction = OperationRestrict::Instance();
  if (_stack.empty() || (restriction && restriction->RestrictFlag())) return;
  auto& top = *_stack.back();
  if (!top.destroyed() && top.useBackKeyControll) top.OnBackKeyEvent();
}

void UIHierarchyManager::MenuBackHierarchy() {
  TopSubHierarchy();
  if (GetMenuHierarchyCount() == 0 && !callIfSet(uiSurroundings().scriptRunning))
    callIfSet(uiSurroundings().showMenuList, true);
}

int32 UIHierarchyManager::GetMenuHierarchyCount() const {
  return int32(std::ranges::count_if(
      _stack, [](auto* element) { return !element->destroyed() && isMenu(*element); }));
}
int32 UIHierarchyManager::GetWindowHierarchyCount() const {
  return int32(std::ranges::count_if(
      _stack, [](auto* element) { return !element->destroyed() && !isMenu(*element); }));
}

Ref<UIHierarchyMenu> UIHierarchyManager::GetTopMenuHierarchy() const {
  for (size_t i = _stack.size(); i-- > 0;)
    if (!_stack[i]->destroyed() && isMenu(*_stack[i]))
      return static_cast<UIHierarchyMenu*>(_stack[i]);
  return nullptr;
}
std::string UIHierarchyManager::GetTopMenuHierarchyName() const {
  auto menu = GetTopMenuHierarchy();
  return menu ? menu->object().name() : "";
}
bool UIHierarchyManager::GetTopMenuHierarchyHeaderChatButtonUseFlag() const {
  auto menu = GetTopMenuHierarchy();
  return menu && menu->_useHeaderChatButtonControll;
}
bool UIHierarchyManager::GetTopMenuHierarchyTextLogHistoryModeFlag() const {
  auto menu = GetTopMenuHierarchy();
  return menu && menu->_useTextLogHistoryModeControll;
}

}  // namespace morva
