/*
 * Runs a waiting window in one of two ways. Opened by itself, it tells its callback on closing and
 * is destroyed; in another menu's template, Open and Close only switch its canvas group. onStep
 * drives both: it closes when the owner is gone, else calls the progress callback and then looks
 * at the delay. An owner has to be set before the first step, or the window closes at once.
 */
#include "ui/windows/window_communicating.h"

#include "engine/base/clock.h"

namespace morva {

void WindowCommunicating::SetTransmitData(const WindowTransmitData& data) {
  m_progressCallback = data.ProgressCallBack;
  m_closeCallback = data.CallBack;
  m_eventTextTitleUpdate(data.TitleText);
  m_eventTextMessageUpdate(data.MessageText);
  m_eventTextProgressAlignmentUpdate(data.ProgressAlignment);
  m_eventTextProgressUpdate("");
  m_eventImageMaskColorUpdate(data.MaskColor);
  m_eventImageProgressColorUpdate(data.ProgressColor);
  m_eventGroupTitleActive(data.m_useTitle);
  m_eventGroupMessageActive(data.m_useMessage);
  m_eventGroupProgressActive(data.m_useProgress);
  m_eventCanvasGroupWindowActive(data.m_useWindow);
}

// Gives null when the element holds no such window, so the caller has to check.
Ref<WindowCommunicating> WindowCommunicating::SetupTemplateMode(Ref<SceneObject> owner,
                                                                SceneObject& element,
                                                                const WindowTransmitData& data) {
  auto window = element.findBelow<WindowCommunicating>(true);
  if (!window) return nullptr;
  if (window->canvasSettingsPerson) window->canvasSettingsPerson->setEnabled(false);
  window->m_templateMode = true;
  window->CloseWith(owner);
  window->SetTransmitData(data);
  return window;
}

void WindowCommunicating::Open() {
  if (!m_templateMode) return;
  // A delay left over from the last showing would hide this one too early.
  _closeAt.reset();
  _canvasGroup->show(true);
}

void WindowCommunicating::Close() {
  // Returns before the close callback, which a template window therefore never calls.
  if (m_templateMode) return _canvasGroup->show(false);
  if (auto closed = m_closeCallback) closed();
  Destory();
}

// A later call replaces the delay of an earlier one.
void WindowCommunicating::DelayClose(int32 seconds) { _closeAt = clock().realTime() + seconds; }

void WindowCommunicating::SetProgress(float rate) { m_eventImageProgressFillAmount(rate); }

void WindowCommunicating::onStep() {
  if (!m_owner) return Close();
  if (auto callback = m_progressCallback) callback(*this);
  if (!_closeAt || clock().realTime() < *_closeAt) return;
  // A template window lives on after Close, and would be hidden again in each step if the time
  // stayed set.
  _closeAt.reset();
  Close();
}

}  // namespace morva
