/*
 * Runs a countdown window. SetTransmitData fills the widgets and starts it, the fixed step adds up
 * the time waited, and the frame step shows the gauge and the seconds left. The time running out
 * and the cancel button both end in answer.
 */
#include "ui/windows/window_time_waiting.h"

#include "engine/base/numbers.h"
#include "engine/object/world.h"
#include "foundation/localized_text.h"

namespace morva {

void WindowTimeWaiting::SetTransmitData(const WindowTransmitData& data) {
  _windowData = data;
  _windowData.MessageText = getRString(data.MessageText);
  useBackKeyControll = data.UseCancelButtonFlag;
  _boolEventUseCancelButtonFlag(data.UseCancelButtonFlag);
  _stringEventTitle(data.TitleText);
  _stringEventButton(data.CancelButtonText);
  showMessage();
  _running = true;
}

void WindowTimeWaiting::showMessage() {
  const std::string& message = _windowData.MessageText;
  if (!_windowData.DispWaitTimeFlag) return _stringEventMessage(message);
  const int32 left =
      toWhole<int32>(_windowData.WaitTimeSecond) - toWhole<int32>(_currentWaitSecond);
  // A message without {0} gets the number in front: with 48 left, " s" is shown as "48 s".
  _stringEventMessage(message.find("{0}") != message.npos ? fillText(message, left)
                                                          : std::to_string(left) + message);
}

void WindowTimeWaiting::onFixedStep() {
  if (!_running) return;
  _currentWaitSecond = std::min(_currentWaitSecond + float(kFixedStep), _windowData.WaitTimeSecond);
  if (_currentWaitSecond >= _windowData.WaitTimeSecond) answer(true);
}

void WindowTimeWaiting::onStep() {
  if (!_running) return;
  const float whole = _windowData.WaitTimeSecond;
  // A wait of 0 shows a full gauge instead of dividing by zero.
  _floatEventGaugeRatio(whole > 0 ? _currentWaitSecond / whole : 1);
  showMessage();
}

void WindowTimeWaiting::answer(bool timeRanOut) {
  // Stopped before the callback runs, so neither step counts on or shows anything after the
  // answer.
  _running = false;
  if (auto callback = _windowData.CallBack) callback(timeRanOut);
  Destory();
}

}  // namespace morva
