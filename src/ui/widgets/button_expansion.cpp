/*
 * Turns pointer input into select, disabled and hold events. A press starts the hold task with a
 * token of its own; letting go, leaving, clicking or disabling cancels it. The click that follows
 * runs OnSelectEvent only if no hold event came since the press, which _holdDownCount records. The
 * label's colour is remembered before it is first greyed, so that enabling can bring it back.
 */
#include "ui/widgets/button_expansion.h"

#include "engine/task/waits.h"
#include "foundation/screen_signals.h"
#include "ui/widgets/translate_text.h"

namespace morva {
namespace {

void fire(const ButtonExpansion::Event& code, const UIEvent<>& wired) {
  if (auto event = code) event();  // it may replace or destroy itself
  wired();
}

}  // namespace

EnumNames<ButtonExpansion::eHoldDownState> enumNames(ButtonExpansion::eHoldDownState) {
  using enum ButtonExpansion::eHoldDownState;
  return {
      {"NotUse", NotUse},
      {"Use", Use},
      {"UseEvenWhenButtonDisable", UseEvenWhenButtonDisable},
  };
}

void ButtonExpansion::onCreate() {
  Control::onCreate();
  if (!buttonText) buttonText = object().findBelow<Label>(true);
  if (!buttonTextString.empty()) SetText(std::string(buttonTextString));
  // Goes through the setter so that the template's value reaches the label's colour; the label
  // must have been found by then.
  SetInteractable(interactable);
}

void ButtonExpansion::takeTextColor() {
  // Without a label the flag stays unset, so the colour can still be taken once there is one.
  if (!buttonText || std::exchange(_initColorSettingFlag, true)) return;
  _initialTextColor = buttonText->color;
}

void ButtonExpansion::SetText(const std::string& keyOrText) {
  buttonTextString = keyOrText;
  if (buttonText) buttonText->text = translated(keyOrText);
}

void ButtonExpansion::SetInteractable(bool value) {
  interactable = value;
  if (!value) _hold.cancel();
  // Must come before the next line, or the grey would be remembered as the usable colour.
  takeTextColor();
  if (buttonText) buttonText->color = value ? _initialTextColor : DefaultDisableTextColor;
}

void ButtonExpansion::SetTextColor(Color color) {
  _initialTextColor = color;
  _initColorSettingFlag = true;
  if (buttonText) buttonText->color = color;
}

void ButtonExpansion::OnSelectEvent() {
  if (usable())
    fire(_selected, persistentSelectedEvent);
  else
    fire(_disabled, persistentDisabledEvent);
}

void ButtonExpansion::OnHoldDownEvent() {
  fire(_holdDown, persistentHoldDownEvent);
  ++_holdDownCount;
  // A single event ends the hold as if the pointer had gone up. The count is already 1, so the
  // click on letting go does nothing more.
  if (!HoldDownEventRepeatedlyFlag) onPointerUp({});
}

void ButtonExpansion::onPointerDown(const Pointer& pointer) {
  Control::onPointerDown(pointer);
  _holdDownCount = 0;
  if (HoldDownState == eHoldDownState::NotUse) return;
  if (!usable() && HoldDownState != eHoldDownState::UseEvenWhenButtonDisable) return;
  _hold.cancel();
  // A new source for each press: a loop still waiting from the last press holds the old token and
  // ends by it.
  _hold = CancelSource();
  hold(_hold.token());
}

/// Events come 0.7 s after the press, then after 0.4 s, 0.1 s, and every 0.05 s from then on.
Task<> ButtonExpansion::hold(CancelToken held) {
  if (_holdDownEnter) _holdDownEnter();
  if (!_holdDown && !persistentHoldDownEvent) co_return;  // it stays pressed until it is let go
  for (float wait = HoldDownMaximumTimeSecond; !held.cancelled();) {
    co_await seconds(wait);
    wait = std::max(wait - HoldDownSubtractTimeSecond, HoldDownMinimumTimeSecond);
    // The wait isn't given the token, so a cancel during it shows only here.
    if (held.cancelled()) co_return;
    OnHoldDownEvent();
  }
}

void ButtonExpansion::onPointerUp(const Pointer& pointer) {
  Control::onPointerUp(pointer);
  if (_holdDownExit) _holdDownExit();
  _hold.cancel();
}

void ButtonExpansion::onPointerExit(const Pointer& pointer) {
  Control::onPointerExit(pointer);
  _hold.cancel();
}

/// What holding has done isn't done once more by letting go.
void ButtonExpansion::onPointerClick(const Pointer& pointer) {
  _hold.cancel();
  if (_holdDownCount > 0) return;
  ButtonEffect(std::trunc(pointer.position.x), std::trunc(pointer.position.y));
  OnSelectEvent();
}

}  // namespace morva
