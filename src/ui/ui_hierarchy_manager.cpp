/*
 * Keeps the open menus and windows on one stack, the newest on top, and tells listeners when it
 * changes. AddHierarchy and SubHierarchy report through tell(), which also stamps the time that
 * hasJustChanged reads. The back key goes to the top element alone, and topForBackKey decides
 * whether it gets it. The stack holds plain pointers and owns nothing, so an element must be off
 * it before its memory goes.
 */
#include "ui/ui_hierarchy_manager.h"

#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "ui/all_scenes.h"
#include "ui/left_off.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/ui_hierarchy_window.h"
#include "ui/ui_surroundings.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

const auto placedUIHierarchyManager = inAllScenes<UIHierarchyManager>();

// Whatever on the stack isn't a menu counts as a window.
bool isMenu(const UIHierarchyBase& element) {
  return element.type().is(UIHierarchyMenu::classInfo());
}

}  // namespace

void UIHierarchyManager::tell(bool menus, bool windows) {
  // Stamped before the callbacks, so a listener that asks hasJustChanged already gets true.
  _changedAt = clock().frameTime();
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
  // With the flag set, neither the callbacks nor _changedAt learn of the removal.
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
    // Without this, an element that didn't take itself off would stay on top and the loop would
    // never end.
    std::erase(_stack, &top);  // it was ending already
  }
  tell(menus, windows);
}

void UIHierarchyManager::CloseAllMenus() {
  // One try for each element open at the start, fewer once no menu is left: with three open, at
  // most three. The bound ends the loop even if the top ignores the key or something new opens.
  for (auto open = _stack.size(); open > 0 && GetMenuHierarchyCount() > 0; --open)
    if (const auto top = topForBackKey()) {
      leaveOffWriting(top->object());
      top->OnBackKeyEvent();
    }
  // This takes the remaining windows along with the menus.
  if (GetMenuHierarchyCount() > 0) AllSubHierarchy();
  callIfSet(uiSurroundings().showMenuList, false);  // to which some menus lead back
}

Ref<UIHierarchyBase> UIHierarchyManager::topForBackKey() const {
  const auto restriction = OperationRestrict::Instance();
  // A top element that doesn't listen blocks the key; those below it are not tried.
  if (_stack.empty() || (restriction && restriction->RestrictFlag())) return nullptr;
  const Ref top = _stack.back();
  return top && top->useBackKeyControll ? top : nullptr;
}

Task<> UIHierarchyManager::TopSubHierarchy() {
  const auto top = topForBackKey();
  if (!top) co_return;
  // A refusal throws instead of returning, so that MenuBackHierarchy, which awaits this, stops
  // before it shows the list of menus.
  if (Draft::isBegunIn(top->object()) && !co_await agrees("draft_leave"_text, top->object()))
    throw Cancelled();
  top->OnBackKeyEvent();
}

Task<> UIHierarchyManager::MenuBackHierarchy() {
  co_await TopSubHierarchy();
  if (GetMenuHierarchyCount() == 0 && !callIfSet(uiSurroundings().scriptRunning))
    callIfSet(uiSurroundings().showMenuList, true);
}

int32 UIHierarchyManager::GetMenuHierarchyCount() const {
  // An element can be destroyed and still be on the stack, so those are left out.
  return int32(std::ranges::count_if(
      _stack, [](auto* element) { return !element->destroyed() && isMenu(*element); }));
}
int32 UIHierarchyManager::GetWindowHierarchyCount() const {
  return int32(std::ranges::count_if(
      _stack, [](auto* element) { return !element->destroyed() && !isMenu(*element); }));
}

bool UIHierarchyManager::hasJustChanged() const {
  constexpr double kPause = .5;
  // A change at 10.0 counts until just before 10.5. Until the first change _changedAt is minus
  // infinity, which makes this false.
  return clock().frameTime() < _changedAt + kPause;
}

Ref<UIHierarchyMenu> UIHierarchyManager::GetTopMenuHierarchy() const {
  // The index is tested before it is lowered, so it reaches 0 without wrapping. With menu, menu,
  // window it passes over 2 and returns the menu at 1.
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
