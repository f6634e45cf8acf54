/*
 * Turns a dialog into a question that can be awaited. askInApp picks a dialog to fit, gives its
 * buttons callbacks that write their place into a shared number, and waits until that number is no
 * longer negative. The box belongs to the waiting task, so it goes when the task ends, by an
 * answer or by an exception.
 */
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

template <class Dialog>
Ref<DialogOneButton> titled(const std::string& title) {
  auto dialog = InAppCreate<Dialog>();
  dialog->SetTitleText(title);
  return dialog;
}

Ref<DialogOneButton> makeDialog(const InAppQuestion& question) {
  const auto& title = question.title;
  const auto buttons = question.buttons.size();
  if (question.isLong) return titled<DialogOneButtonAddTitleAndScroll>(title);
  if (buttons == 3) return titled<DialogThreeButtonAddTitle>(title);
  if (buttons == 2 && title.empty()) return InAppCreate<DialogTwoButton>();
  if (buttons == 2) return titled<DialogTwoButtonAddTitle>(title);
  if (title.empty()) return InAppCreate<DialogOneButton>();
  return titled<DialogOneButtonAddTitle>(title);
}

}  // namespace

Task<int32> askInApp(std::string message, std::vector<std::string> buttons, CancelToken token) {
  return askInApp({.message = std::move(message), .buttons = std::move(buttons)}, token);
}

Task<> tellInApp(std::string message, CancelToken token) {
  co_await askInApp({.message = std::move(message), .buttons = {"ok"}, .back = 0}, token);
}

Task<int32> askInApp(InAppQuestion question, CancelToken token) {
  auto pressed = std::make_shared<int32>(-1);
  // The callbacks share ownership of the number, so a late press still finds it after the task has
  // ended.
  auto answer = [pressed](int32 button) { return [=] { *pressed = button; }; };
  auto answered = [pressed] { return *pressed >= 0; };

  const auto& buttons = question.buttons;
  Box box{makeDialog(question)};
  box.dialog->SetMessage(question.message);
  box.dialog->SetButtonOneText(buttons.at(0));
  box.dialog->SetButtonOneSelectedEvent(answer(0));
  // A three-button dialog is also a two-button one and passes through both blocks; at() throws if
  // the question has fewer buttons than the dialog.
  if (auto two = box.dialog.as<DialogTwoButton>()) {
    two->SetButtonTwoText(buttons.at(1));
    two->SetButtonTwoSelectedEvent(answer(1));
  }
  if (auto three = box.dialog.as<DialogThreeButton>()) {
    three->SetButtonThreeText(buttons.at(2));
    three->SetButtonThreeSelectedEvent(answer(2));
  }
  // With two buttons, a back of 2 tells the back key apart from either press.
  if (question.back >= 0) box.dialog->object().add<BackKeyAnswer>().answer = answer(question.back);
  co_await until(answered, token);
  co_return *pressed;
}

}  // namespace morva
