#include "ui/in_app/ask.h"

#include "engine/task/waits.h"
#include "ui/in_app/dialogs.h"

namespace morva {
namespace {

/// Goes with the task that asked.
struct Box {
  Ref<DialogOneButton> dialog;
  ~Box() {
    if (dialog) destroy(Ref(dialog->object()));
  }
};

Ref<DialogOneButton> makeDialog(size_t buttons) {
  if (buttons == 1) return InAppCreate<DialogOneButton>();
  return InAppCreate<DialogTwoButton>();
}

}  // namespace

Task<int32> askInApp(std::string message, std::vector<std::string> buttons, CancelToken token) {
  auto pressed = std::make_shared<int32>(-1);
  auto answer = [pressed](int32 button) { return [=] { *pressed = button; }; };
  auto answered = [pressed] { return *pressed >= 0; };
  constexpr double kForever = std::numeric_limits<double>::infinity();

  Box box{makeDialog(buttons.size())};
  box.dialog->SetMessage(message);
  box.dialog->SetButtonOneText(buttons.at(0));
  box.dialog->SetButtonOneSelectedEvent(answer(0));
  if (auto two = box.dialog.as<DialogTwoButton>()) {
    two->SetButtonTwoText(buttons.at(1));
    two->SetButtonTwoSelectedEvent(answer(1));
  }
  co_await until(answered, kForever, token);
  co_return *pressed;
}

}  // namespace morva
