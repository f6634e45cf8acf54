// A short message in a box of its size, until its opener closes it.
#pragma once
#include "engine/ui/layout.h"
#include "ui/window_creater.h"

namespace morva {

class WindowToast : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_Toast";
  struct WindowTransmitData {
    Vector2 m_windowMinSize{640, 64};
    Padding m_padding{32, 32, 32, 32};
    std::string m_message;
    bool m_useTouchGuard = true;  // nothing behind it can be touched
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowToast, UIHierarchyWindow, m_eventTextMessageUpdate, m_eventTouchGuardActive,
          m_eventWindowPaddingUpdate, m_eventWindowMinWidthUpdate, m_eventWindowMinHeightUpdate)

 private:
  UIEvent<std::string> m_eventTextMessageUpdate;
  UIEvent<bool> m_eventTouchGuardActive;
  UIEvent<Padding> m_eventWindowPaddingUpdate;
  UIEvent<float> m_eventWindowMinWidthUpdate, m_eventWindowMinHeightUpdate;
};

}  // namespace morva
