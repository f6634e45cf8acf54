/*
 * Loads menus and fixed templates by name. A menu first clears the stack, then blocks input and
 * counts as loading until its request is done; a system template does none of this.
 */
#include "ui/menu_creater.h"

#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/ui_resources_loader.h"

namespace morva::MenuCreater {
namespace {

int32 loadCount = 0;  // each load takes its part back itself

}  // namespace

bool IsLoaded() { return loadCount > 0; }

Task<Ref<SceneObject>> CreateMenuAsync(std::string templateName, CancelToken token, Tell tell) {
  if (auto stack = UIHierarchyManager::Instance()) {
    std::string top = stack->GetTopMenuHierarchyName();
    // Has to come before the closing, else asking for the open menu would close it.
    if (top == templateName) co_return nullptr;
    stack->PreviousMenuTemplateName = top;
    stack->AllSubHierarchy();
  }
  // Block and count live in the coroutine, so both last through the await below.
  auto block = InputBlock::raise();
  UIResourcesLoader::Count count(loadCount);
  auto start = [&tell](SceneObject& made) {
    auto menu = made.find<UIHierarchyMenu>();
    if (tell) tell(*menu);
    return menu->InitializeAsync();
  };
  co_return co_await UIResourcesLoader::RequestAsync(templateName, start, token);
}

Task<Ref<SceneObject>> CreateSystemTemplateAsync(std::string templateName, CancelToken token) {
  co_return co_await UIResourcesLoader::RequestAsync(templateName, nullptr, token);
}

}  // namespace morva::MenuCreater
