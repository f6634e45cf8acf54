/*
 * Asks for a pet's name in a loop of typing, checking and confirming, until a permitted name is
 * agreed to or the typing is cancelled.
 */
#include "island/pet_care/pet_name.h"

#include "foundation/localized_text.h"
#include "text/typed_text.h"
#include "text/word_check.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

// An empty old name means a pet that is getting its first one. Otherwise the old and the new name
// stand on two lines.
std::string question(const std::string& before, const std::string& name) {
  return before.empty() ? getRString("pet_hatch_name_check"_text, name)
                        : getRString("pet_base_name"_text, before) + "\n" +
                              getRString("pet_new_name"_text, name);
}

}  // namespace

Task<std::optional<std::string>> askPetName(std::string before, Ref<SceneObject> owner) {
  constexpr int32 kLongest = 8;
  using Cancel = WindowInputField::eCancelCallBackStringPattern;
  // A forbidden name and a "cancel" in the confirmation both open the input again. To give up, the
  // player has to cancel the input itself.
  for (;;) {
    const auto typed = co_await ask<WindowInputField>({.Title = "input_petname",
                                                       .Placeholder = "touch_and_input_txt",
                                                       .EnterButtonText = "ok",
                                                       .CancelButtonText = "cancel",
                                                       .CharacterLimit = kLongest,
                                                       .CancelCallBackPattern = Cancel::StringNull},
                                                      owner);
    if (!typed) co_return {};
    const std::string name = Trim2(*typed, TRIM_CHAT);  // phones' keyboards add a blank to words
    // Checked after trimming, so a name of nothing but blanks is refused too.
    if (name.empty() || !isUnmasked(name))
      co_await tell("cant_regist_your_name"_text, owner);
    else if (co_await ask<WindowYesNoSelect>({.Title = "input_petname",
                                              .Message = question(before, name),
                                              .YesButtonText = "ok",
                                              .NoButtonText = "cancel",
                                              .UseRichTextFlag = false},
                                             owner))
      co_return name;
  }
}

}  // namespace morva
