// The stack of all open menus and windows.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

class UIHierarchyBase;
class UIHierarchyMenu;

class UIHierarchyManager : public Singleton<UIHierarchyManager> {
 public:
  static constexpr int32 ORDER_IN_LAYER_STEP_VALUE = 100;
  static Ref<UIHierarchyManager> getInstance() { return Instance(); }

  CallbackList<> OnChangedAllHierarchyCountAction, OnChangedMenuHierarchyCountAction,
      OnChangedWindowHierarchyCountAction;
  /// Passed on from the scripts: one began or ended.
  CallbackList<bool> OnChangedScriptManagerExeFlagAction;
  /// The menu that was on top when the present one was opened.
  std::string PreviousMenuTemplateName;

  bool AddHierarchy(UIHierarchyBase& element);
  bool SubHierarchy(UIHierarchyBase& element, bool forceDestoryFlag);
  /// Destroys all of them, the top one first, and tells of it once. Nobody is answered.
  void AllSubHierarchy();
  /// Closes the list of menus and all menus, as the back key does; what doesn't listen to it is
  /// destroyed.
  void CloseAllMenus();
  /// The back key for the top element. What the player has begun there goes only if they agree.
  Task<> TopSubHierarchy();
  /// The same; after the last menu the main list of menus comes back, unless
  /// a script goes on.
  Task<> MenuBackHierarchy();

  int32 GetAllHierarchyCount() const { return int32(_stack.size()); }
  int32 GetMenuHierarchyCount() const;
  int32 GetWindowHierarchyCount() const;
  /// What follows on it may be about to open, and a finger may still be on its way to what was
  /// there.
  bool hasJustChanged() const;
  Ref<UIHierarchyMenu> GetTopMenuHierarchy() const;
  std::string GetTopMenuHierarchyName() const;
  bool GetTopMenuHierarchyHeaderChatButtonUseFlag() const;
  bool GetTopMenuHierarchyTextLogHistoryModeFlag() const;
  int32 GetTopHierarchyOrderInLayer() const {
    return GetAllHierarchyCount() * ORDER_IN_LAYER_STEP_VALUE;
  }

  /// The phone's back key: closes the top element; without one, what the scene says.
  void OnRequestBackKeyHierarchyProcess();
  void CreateGameQuitWindow();

  void onStep() override;

  MEMBERS(UIHierarchyManager, Singleton<UIHierarchyManager>, OnRequestBackKeyHierarchyProcess)

 private:
  void tell(bool menus, bool windows);
  Ref<UIHierarchyBase> topForBackKey() const;
  double _changedAt = -std::numeric_limits<double>::infinity();
  std::vector<UIHierarchyBase*> _stack;  // the bottom first; each takes itself off as it ends
};

}  // namespace morva
