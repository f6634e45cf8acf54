// Lets the player choose one of several texts.
#pragma once
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowTextListIndexSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_TextListIndexSelect";
  struct WindowTransmitData {
    std::string HeaderText;
    int32 InitSelectIndex = -1;  // the row that holds now: it is marked, and in view
    std::vector<std::string> TextList;
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowTextListIndexSelect, UIHierarchyWindow, _stringEventHeaderText, _listScrollItemList)

 private:
  struct Choice {
    std::string text;
    bool isPresent;
  };
  void OnSelectList(const Choice&, ListChoice choice);

  UIEvent<std::string> _stringEventHeaderText;
  Ref<ListScroll> _listScrollItemList;
  WindowTransmitData _windowData;
};

}  // namespace morva
