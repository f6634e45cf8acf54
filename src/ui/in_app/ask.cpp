#include "ui/in_app/ask.h"

#include "engine/task/waits.h"
#include "ui/in_app/dialogs.h"

namespace morva {
namespace {

/// A box that goes with the task that asked.
template <class Dialog>
struct Shown {
  Ref<Dialog> dialog = InAppCreate<Dialog>();
  ~Shown() {
    if (dialog) destroy(Ref(dialog->object()));
  }
};

}  // namespace

Task<int32> askInApp(std::string message, std::vector<std::string> buttons, CancelToken token) {
  auto pressed = std::make_shared<int32>(-1);
  auto answer = [pressed](int32 button) { return [=] { *pressed = button; }; };
  auto answered = [pressed] { return *pressed >= 0; };
  constexpr double kForever = std::numeric_limits<double>::infinity();

  if (buttons.size() == 1) {
    Shown<DialogOneButton> shown;
    shown.dialog->SetMessage(message);
    shown.dialog->SetButtonOneText(buttons[0]);
    shown.dialog->SetButtonOneSelectedEvent(answer(0));
    co_await until(answered, kForever, token);
  } else {
    Shown<DialogTwoButton> shown;
    shown.dialog->SetMessage(message);
    shown.dialog->SetButtonOneText(buttons.at(0));
    shown.dialog->SetButtonOneSelectedEvent(answer(0));
    shown.dialog->SetButtonTwoText(buttons.at(1));
    shown.dialog->SetButtonTwoSelectedEvent(answer(1));
    co_await until(answered, kForever, token);
  }
  co_return *pressed;
}

}  // namespace morva
