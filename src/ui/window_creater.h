// Opens windows over whatever is open. CreateWindow tells; whoever waits for the answer writes
// co_await ask<...>(...), of ui/windows/ask.h. Before there is a game, ui/in_app/ does both.
#pragma once
#include <string>

#include "ui/ui_hierarchy_window.h"

namespace morva {
namespace WindowCreater {

/// Whether a window is on its way.
bool IsLoaded();

using SetUp = std::function<void(UIHierarchyWindow&)>;
/// The base of all below: `setUp` tells the window what it needs before it gets itself ready. The
/// window closes with its owner, if it has one.
Task<Ref<UIHierarchyWindow>> LoadWindowTemplateAsync(std::string templateName,
                                                     Ref<SceneObject> owner, SetUp setUp,
                                                     CancelToken token = {});

}  // namespace WindowCreater

/// Opens a window of that class and tells it what its record says.
template <class Window>
Task<Ref<Window>> CreateWindowAsync(typename Window::WindowTransmitData data,
                                    Ref<SceneObject> owner = nullptr, CancelToken token = {}) {
  auto window = co_await WindowCreater::LoadWindowTemplateAsync(
      Window::TemplateName, owner,
      [data = std::move(data)](UIHierarchyWindow& window) {
        dynamic_cast<Window&>(window).SetTransmitData(data);
      },
      token);
  co_return window.template as<Window>();
}
template <class Window>
void CreateWindow(typename Window::WindowTransmitData data, Ref<SceneObject> owner = nullptr) {
  CreateWindowAsync<Window>(std::move(data), owner);
}

}  // namespace morva
