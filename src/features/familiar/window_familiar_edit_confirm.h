// Asks what is to be done with one of a familiar's rules.
#pragma once
#include "ui/window_creater.h"

namespace morva {

class WindowFamiliarEditConfirm : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_FamiliarEditConfirm";
  enum class eResult { Edit, Delete };
  struct WindowTransmitData {
    std::function<void(eResult)> CallBack;  // not called when the player leaves it as it is
  };
  void SetTransmitData(const WindowTransmitData& data) { _windowData = data; }

  void edit() { answer(eResult::Edit); }
  void erase() { answer(eResult::Delete); }

  MEMBERS(WindowFamiliarEditConfirm, UIHierarchyWindow, edit, erase)

 private:
  /// It is gone before it answers: the answer may open the next window.
  void answer(eResult result) {
    const auto callBack = _windowData.CallBack;
    Destory();
    if (callBack) callBack(result);
  }

  WindowTransmitData _windowData;
};

}  // namespace morva
