/*
 * Puts windows on the stack, passes their answers on and closes them, if wished, together with
 * another object.
 */
#include "ui/ui_hierarchy_window.h"

#include "engine/task/waits.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

// Looks once per late step whether the owner is gone, so the window outlasts it only briefly.
class OwnerWatch : public Component {
 public:
  Ref<SceneObject> owner;
  void onLateStep() override {
    if (!owner) destroyNow(Ref<SceneObject>(object()));
  }
  MEMBERS(OwnerWatch, Component)
};

}  // namespace

Task<bool> UIHierarchyWindow::InitializeAsync() {
  co_await nextFrame(whileAlive());
  Add();
  co_return true;
}

void UIHierarchyWindow::CloseWith(Ref<SceneObject> owner) {
  object().add<OwnerWatch>().owner = owner;
}

// TopSubHierarchy, unlike MenuBackHierarchy, doesn't bring up the list of menus.
void UIHierarchyWindow::BackHierarchy() { UIHierarchyManager::Instance()->TopSubHierarchy(); }

void UIHierarchyWindow::OnBaseSelectCallBackInt(int32 value) {
  // Calls a copy, so the function lives on even if the answer replaces _baseCallbackInt.
  if (auto answer = _baseCallbackInt) answer(value);
  Destory();
}

}  // namespace morva
