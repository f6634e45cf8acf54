/*
 * Short ways to ask, tell and warn, built on the confirm and yes/no windows. agrees and tell wait
 * for the window's answer, leaveNote only opens it, and isOutdated writes to the text log instead.
 */
#include "ui/windows/ask.h"

#include "foundation/localized_text.h"
#include "ui/log/text_log.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

// Typed wording is shown without rich text, so tags in it appear as plain characters.
WindowConfirm::WindowTransmitData notice(Wording message, std::string title) {
  return {.TitleText = std::move(title),
          .MessageText = std::move(message.text),
          .ButtonText = "ok",
          .UseRichTextFlag = !message.isTyped};
}

}  // namespace

Task<bool> agrees(Wording question, Ref<SceneObject> owner, std::string title) {
  return ask<WindowYesNoSelect>({.Title = std::move(title),
                                 .Message = std::move(question.text),
                                 .UseRichTextFlag = !question.isTyped},
                                std::move(owner));
}

// Gives back what it was told, so a caller can report and stop in one condition.
bool isOutdated(bool hasChanged) {
  if (hasChanged) textLog().say(MSG_ERROR, "deed_outdated"_text);
  return hasChanged;
}

Task<> tell(Wording message, Ref<SceneObject> owner, std::string title) {
  co_await ask<WindowConfirm>(notice(std::move(message), std::move(title)), std::move(owner));
}

// Doesn't wait, so the caller goes on while the window is still being loaded.
void leaveNote(Wording message, std::string title) {
  CreateWindow<WindowConfirm>(notice(std::move(message), std::move(title)));
}

}  // namespace morva
