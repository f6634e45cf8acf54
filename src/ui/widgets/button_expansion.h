// The game's button.
#pragma once
#include "engine/task/task.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"

namespace morva {

/// Answers also while it is disabled, so that it can say why, and repeats while it is held. Events
/// that code sets come before those of the template.
class ButtonExpansion : public Control {
 public:
  enum class eHoldDownState { NotUse, Use, UseEvenWhenButtonDisable };
  static constexpr Color DefaultDisableTextColor{0.5f, 0.5f, 0.5f, 1};
  static constexpr float HoldDownMaximumTimeSecond = 0.7f, HoldDownSubtractTimeSecond = 0.3f,
                         HoldDownMinimumTimeSecond = 0.05f;

  Ref<Label> buttonText;
  std::string buttonTextString;
  UIEvent<> persistentSelectedEvent, persistentDisabledEvent, persistentHoldDownEvent;
  eHoldDownState HoldDownState = eHoldDownState::Use;
  bool HoldDownEventRepeatedlyFlag = false;

  const std::string& Text() const { return buttonTextString; }
  /// A key, or the text itself.
  void SetText(const std::string& keyOrText);
  void SetInteractable(bool value);
  Color TextColor() const { return _initialTextColor; }
  void SetTextColor(Color color);
  TextAlign TextAlignment() const {
    return buttonText ? buttonText->align : TextAlign::MiddleCenter;
  }

  using Event = std::function<void()>;
  void SetSelectedEvent(Event event) { _selected = std::move(event); }
  void SetDisabledEvent(Event event) { _disabled = std::move(event); }
  void SetHoldDownEvent(Event event) { _holdDown = std::move(event); }
  void SetHoldDownEnterEvent(Event event) { _holdDownEnter = std::move(event); }
  void SetHoldDownExitEvent(Event event) { _holdDownExit = std::move(event); }

  /// Acts as if the button were pressed.
  void OnSelectEvent();
  void OnHoldDownEvent();

  void onCreate() override;
  void onDisable() override { Control::onDisable(), _hold.cancel(); }
  void onPointerDown(const Pointer& pointer) override;
  void onPointerUp(const Pointer& pointer) override;
  void onPointerExit(const Pointer& pointer) override;
  void onPointerClick(const Pointer& pointer) override;

  MEMBERS(ButtonExpansion, Control, buttonText, buttonTextString, persistentSelectedEvent,
          persistentDisabledEvent, persistentHoldDownEvent, HoldDownState,
          HoldDownEventRepeatedlyFlag, _initialTextColor, _initColorSettingFlag, SetText,
          SetInteractable, SetTextColor, OnSelectEvent)

 private:
  Task<> hold(CancelToken held);
  void takeTextColor();

  Event _selected, _disabled, _holdDown, _holdDownEnter, _holdDownExit;
  CancelSource _hold;
  int32 _holdDownCount = 0;
  Color _initialTextColor;  // while it is usable
  bool _initColorSettingFlag = false;
};
EnumNames<ButtonExpansion::eHoldDownState> enumNames(ButtonExpansion::eHoldDownState);

}  // namespace morva
