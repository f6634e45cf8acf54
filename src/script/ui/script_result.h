// How an event has gone: a medal, and up to three lines.
#pragma once
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
#include "ui/ui_hierarchy_window.h"

namespace morva {

class ScriptResultUI : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ScriptResultUIWindow";
  struct WindowTransmitData {
    int32 rank = 0;  // from 0 to 2; others get no medal
    std::vector<std::string> lines;
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(ScriptResultUI, UIHierarchyWindow, _medal, _lines)

 private:
  Ref<Picture> _medal;
  std::vector<Ref<Label>> _lines;
};

}  // namespace morva
