/*
 * Builds the confirm window and gives it its texts and its callback. The back key runs the
 * callback first and closes the window afterwards. A caller that holds the returned object can
 * close it too, so the closing step has to cope with a window that is already gone.
 */
#include "engine/object/event.h"
#include "ui/in_app/in_app_create.h"

namespace morva {
namespace {

class SystemWindow : public Component {
 public:
  static constexpr const char* TemplateName = "UI_InApp_SystemWindow";

  void Initialize(const std::string& message, const std::string& buttonText, Callback pressed) {
    _stringEventMessage(message);
    _stringEventButton(buttonText);
    _pressed = std::move(pressed);
  }
  void OnCallBack() {
    // Calls a copy, because the callback may destroy this window and _pressed with it.
    if (auto pressed = _pressed) pressed();
  }
  void Destory() { destroyNow(Ref<SceneObject>(object())); }

  MEMBERS(SystemWindow, Component, _stringEventMessage, _stringEventButton, OnCallBack, Destory)

 private:
  UIEvent<std::string> _stringEventMessage, _stringEventButton;
  Callback _pressed;
};

}  // namespace

Ref<SceneObject> InAppCreateSystemConfirmWindow(const std::string& message,
                                                const std::string& buttonText, Callback pressed) {
  auto window = InAppCreate<SystemWindow>();
  if (!window) return nullptr;
  window->Initialize(message, buttonText, std::move(pressed));
  window->object().add<BackKeyAnswer>().answer = [window] {
    window->OnCallBack();
    // Tested again, as the callback may have closed the window.
    if (window) window->Destory();
  };
  return window->object();
}

}  // namespace morva
