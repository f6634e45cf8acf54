// Windows that stand at once, beside the stack of menus and windows.
#pragma once
#include "engine/base/log.h"
#include "engine/object/scene_object.h"
#include "ui/ui_resources_loader.h"

namespace morva {

/// None, and a line in the log, without its template.
template <class Window>
Ref<Window> InAppCreate() {
  auto made = UIResourcesLoader::create(Window::TemplateName);
  if (!made) logError("there is no window {}", Window::TemplateName);
  return made ? made->template find<Window>() : nullptr;
}

using Callback = std::function<void()>;

/// Says something over everything else; its button closes it and calls `pressed`. Who made it may
/// close it, too. Keys of texts or the texts themselves.
Ref<SceneObject> InAppCreateSystemConfirmWindow(const std::string& message,
                                                const std::string& buttonText = "close",
                                                Callback pressed = nullptr);

}  // namespace morva
