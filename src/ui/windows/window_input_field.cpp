/*
 * Keeps the data it is given and sets up the field from it. The enter button, a submitted text and
 * the cancel button all end in answer(), which calls the callback and then destroys the window.
 */
#include "ui/windows/window_input_field.h"

#include "ui/left_off.h"
#include "ui/widgets/translate_text.h"

namespace morva {

void WindowInputField::SetTransmitData(const WindowTransmitData& data) {
  _setData = data;
  _stringEventTitle(data.Title);
  _stringEventMessage(data.Message);
  _stringEventPlaceholder(translated(data.Placeholder));
  _stringEventEnterButtonText(data.EnterButtonText);
  _stringEventCancelButtonText(data.CancelButtonText);
  _inputField->characterLimit = data.CharacterLimit;
  if (data.InputType == eInputType::Number) _inputField->filters.push_back(typedDigit);
  if (!data.InitInputText.empty()) _inputField->setTextSilently(data.InitInputText);
  if (!data.KeptAs.empty()) keepWriting(object(), data.KeptAs, {_inputField});
  if (data.TypesAtOnce) _inputField->beginEditing();
}

void WindowInputField::answer(std::optional<std::string> text) {
  if (auto callback = _setData.CallBack) callback(std::move(text));
  Destory();
}

// Takes an empty text too, unlike submit.
void WindowInputField::OnSelectButtonEnter() { answer(_inputField->text); }

// Answers only when TypesAtOnce is set; otherwise the text waits for the enter button. An empty
// text leaves the window open.
void WindowInputField::submit(const std::string& text) {
  if (_setData.TypesAtOnce && !text.empty()) answer(text);
}

// With StringEmpty, the callback can't tell a cancel from an empty text that was entered;
// StringNull keeps them apart.
void WindowInputField::OnSelectButtonCancel() {
  if (_setData.CancelCallBackPattern == eCancelCallBackStringPattern::StringNull)
    answer(std::nullopt);
  else
    answer("");
}

}  // namespace morva
