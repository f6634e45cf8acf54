// What the relic glass is about, by topics.
#pragma once
#include "engine/ui/picture.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowRelicHelp : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_RelicHelp";
  struct WindowTransmitData {
    // Row in the table of topics; left at 0, the window opens on the first.
    int32 Topic = 0;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowRelicHelp, UIHierarchyWindow, _topics, _title, _text, _picture)

 private:
  // Runs once for the caller's topic and again for each row picked.
  void show(int32 topic);

  Ref<ListScroll> _topics;
  UIEvent<std::string> _title, _text;
  Ref<RawPicture> _picture;
};

}  // namespace morva
