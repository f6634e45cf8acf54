/*
 * Hands what the opener passes in on to the window's events and keeps none of it.
 */
#include "ui/windows/window_toast.h"

namespace morva {

void WindowToast::SetTransmitData(const WindowTransmitData& data) {
  m_eventTouchGuardActive(data.m_useTouchGuard);
  m_eventWindowMinWidthUpdate(data.m_windowMinSize.x);
  m_eventWindowMinHeightUpdate(data.m_windowMinSize.y);
  m_eventWindowPaddingUpdate(data.m_padding);
  m_eventTextMessageUpdate(data.m_message);
}

}  // namespace morva
