#include "ui/menu_creater.h"

#include "engine/base/log.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/ui_resources_loader.h"

namespace morva::MenuCreater {
namespace {

int32 loadCount = 0;  // each load takes its part back itself

}  // namespace

bool IsLoaded() { return loadCount > 0; }

Task<Ref<SceneObject>> CreateMenuAsync(std::string templateName, CancelToken token) {
  if (auto stack = UIHierarchyManager::Instance()) {
    std::string top = stack->GetTopMenuHierarchyName();
    if (top == templateName) co_return nullptr;
    stack->PreviousMenuTemplateName = top;
    stack->AllSubHierarchy();
  }
  token.throwIfCancelled();
  auto block = InputBlock::raise();
  UIResourcesLoader::Count count(loadCount);

  auto made = co_await UIResourcesLoader::RequestAsync(templateName, token);
  if (!made) {
    logError("there is no menu {}", templateName);
    co_return nullptr;
  }
  try {
    co_await made->find<UIHierarchyMenu>()->InitializeAsync();
  } catch (...) {
    destroyNow(made);
    throw;
  }
  co_return made;
}

Task<Ref<SceneObject>> CreateSystemTemplateAsync(std::string templateName, CancelToken token) {
  co_return co_await UIResourcesLoader::RequestAsync(templateName, token);
}

}  // namespace morva::MenuCreater
