// Shows that something is being exchanged with a server.
#pragma once
#include "engine/ui/text/text_layout.h"
#include "ui/window_creater.h"

namespace morva {

/// Closes when its owner is gone, after a delay, or when it is told to. As part of another menu's
/// template it is shown and hidden instead.
class WindowCommunicating : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_Communicating";
  struct WindowTransmitData {
    bool m_useWindow = false, m_useTitle = false, m_useMessage = false, m_useProgress = false;
    std::string TitleText, MessageText;
    Color MaskColor{0, 0, 0, 1};  // behind the window
    Color ProgressColor{0, 1, 1, 1};
    TextAlign ProgressAlignment = TextAlign::MiddleCenter;
    std::function<void(WindowCommunicating&)> ProgressCallBack;  // in each frame
    Callback CallBack;                                           // when it closes
  };
  void SetTransmitData(const WindowTransmitData& data);
  void CloseWith(Ref<SceneObject> owner) override { m_owner = owner; }
  /// Makes the one that stands in another menu's template ready to be shown.
  static Ref<WindowCommunicating> SetupTemplateMode(Ref<SceneObject> owner, SceneObject& element,
                                                    const WindowTransmitData& data);

  void Open();
  void Close();
  /// In real time.
  void DelayClose(int32 seconds);
  void SetProgress(float rate);
  void SetProgressMessage(const std::string& text) { m_eventTextProgressUpdate(text); }

  void onStep() override;

  MEMBERS(WindowCommunicating, UIHierarchyWindow, m_eventTextTitleUpdate, m_eventTextMessageUpdate,
          m_eventTextProgressUpdate, m_eventTextProgressAlignmentUpdate,
          m_eventImageMaskColorUpdate, m_eventImageProgressColorUpdate,
          m_eventImageProgressFillAmount, m_eventCanvasGroupWindowActive, m_eventGroupTitleActive,
          m_eventGroupMessageActive, m_eventGroupProgressActive, Close)

 private:
  UIEvent<std::string> m_eventTextTitleUpdate, m_eventTextMessageUpdate, m_eventTextProgressUpdate;
  UIEvent<TextAlign> m_eventTextProgressAlignmentUpdate;
  UIEvent<Color> m_eventImageMaskColorUpdate, m_eventImageProgressColorUpdate;
  UIEvent<float> m_eventImageProgressFillAmount;
  UIEvent<bool> m_eventCanvasGroupWindowActive, m_eventGroupTitleActive, m_eventGroupMessageActive,
      m_eventGroupProgressActive;

  bool m_templateMode = false;
  Ref<SceneObject> m_owner;
  std::function<void(WindowCommunicating&)> m_progressCallback;
  Callback m_closeCallback;
  std::optional<double> _closeAt;  // real time
};

}  // namespace morva
