// Counts a time down.
#pragma once
#include "ui/window_creater.h"

namespace morva {

// Waits idle after its creation: both steps return at once until SetTransmitData has set _running.
class WindowTimeWaiting : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_TimeWaiting";
  struct WindowTransmitData {
    float WaitTimeSecond = 60;
    std::string TitleText;
    // When off, the message is shown unchanged and without the seconds, while the gauge still
    // moves.
    bool DispWaitTimeFlag = true;
    std::string MessageText;  // {0} is the remaining seconds
    // Goes to the button's event and to useBackKeyControll alike.
    bool UseCancelButtonFlag = true;
    std::string CancelButtonText;
    std::function<void(bool)> CallBack;  // whether the time ran out; else the player cancelled
  };
  void SetTransmitData(const WindowTransmitData& data);
  void OnSelectButtonWaitCancel() { answer(false); }

  void onFixedStep() override;
  void onStep() override;

  MEMBERS(WindowTimeWaiting, UIHierarchyWindow, _stringEventTitle, _stringEventMessage,
          _stringEventButton, _floatEventGaugeRatio, _boolEventUseCancelButtonFlag,
          OnSelectButtonWaitCancel)

 private:
  void answer(bool timeRanOut);
  void showMessage();

  UIEvent<std::string> _stringEventTitle, _stringEventMessage, _stringEventButton;
  UIEvent<float> _floatEventGaugeRatio;
  UIEvent<bool> _boolEventUseCancelButtonFlag;
  WindowTransmitData _windowData;
  // Held at WaitTimeSecond at most, so that the gauge doesn't go past 1 and the seconds left don't
  // fall below 0.
  float _currentWaitSecond = 0;
  bool _running = false;
};

}  // namespace morva
