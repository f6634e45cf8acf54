#include "ui/window_creater.h"

#include "engine/base/log.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

int32 loadCount = 0;  // each load takes its part back itself

}  // namespace

bool WindowCreater::IsLoaded() { return loadCount > 0; }

Task<Ref<UIHierarchyWindow>> WindowCreater::LoadWindowTemplateAsync(std::string templateName,
                                                                    SetUp setUp,
                                                                    CancelToken token) {
  token.throwIfCancelled();
  UIResourcesLoader::Count count(loadCount);
  auto made = co_await UIResourcesLoader::RequestAsync(templateName, token);
  if (!made) {
    logError("there is no window {}", templateName);
    co_return nullptr;
  }
  auto window = made->find<UIHierarchyWindow>();
  try {
    if (setUp) setUp(*window);
    co_await window->InitializeAsync();
  } catch (...) {
    destroyNow(made);
    throw;
  }
  co_return window;
}

Task<Ref<UIHierarchyWindow>> CreateWindowAsync(std::string templateName,
                                               std::function<void(int32)> answer,
                                               Ref<SceneObject> owner, CancelToken token) {
  co_return co_await WindowCreater::LoadWindowTemplateAsync(
      templateName,
      [answer, owner](UIHierarchyWindow& window) {
        window.CloseWith(owner);
        window.SetBassCallBackInt(answer);
      },
      token);
}

}  // namespace morva
