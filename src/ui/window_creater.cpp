#include "ui/window_creater.h"

#include "engine/task/waits.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

int32 loadCount = 0;  // who adds to it takes his part back himself

}  // namespace

bool WindowCreater::IsLoaded() { return loadCount > 0; }

Task<Ref<UIHierarchyWindow>> WindowCreater::LoadWindowTemplateAsync(std::string templateName,
                                                                    Ref<SceneObject> owner,
                                                                    SetUp setUp,
                                                                    CancelToken token) {
  UIResourcesLoader::Count count(loadCount);
  const bool owned(owner);  // it may end before the window is there
  auto start = [&](SceneObject& made) {
    auto window = made.find<UIHierarchyWindow>();
    if (owned) window->CloseWith(owner);
    if (setUp) setUp(*window);
    return window->InitializeAsync();
  };
  auto made = co_await UIResourcesLoader::RequestAsync(templateName, start, token);
  co_return made ? made->find<UIHierarchyWindow>() : nullptr;
}

}  // namespace morva
