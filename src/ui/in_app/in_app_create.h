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

/// What the back key does with such a window. In front of the others it asks whether to leave the
/// game.
class BackKeyAnswer : public Component {
 public:
  Callback answer;
  MEMBERS(BackKeyAnswer, Component)
};

/// Says something over everything else; its button and the back key close it and call `pressed`.
/// Who made it may close it, too. Keys of texts or the texts themselves.
Ref<SceneObject> InAppCreateSystemConfirmWindow(const std::string& message,
                                                const std::string& buttonText = "close",
                                                Callback pressed = nullptr);

}  // namespace morva
