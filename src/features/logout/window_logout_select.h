// Where the player can go on: the present place is marked, a second tap on another one asks.
#pragma once
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowLogoutSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_LogoutSelect";
  struct Row {
    std::string name, words;
    bool isPresent = false;
  };
  struct WindowTransmitData {
    std::string Title, Question;  // the question takes the row's name
    std::vector<Row> Rows;
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowLogoutSelect, UIHierarchyWindow, _title, _list)

 private:
  Task<> choose(Row row, ListChoice choice);

  UIEvent<std::string> _title;
  Ref<ListScroll> _list;
  WindowTransmitData _data;
  int32 _marked = -1;
};

}  // namespace morva
