// How to fish, in pictures.
#pragma once
#include "island/fishing/fishing_picture.h"
#include "ui/window_creater.h"

namespace morva {

class WindowFishingHelp : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_FishingHelp";
  struct WindowTransmitData {
    std::function<void()> CallBack;  // not with the back key
  };
  void SetTransmitData(const WindowTransmitData& data) {
    _data = data;
    show(0);
  }
  /// Beyond the first and the last page it closes.
  void turn(int32 step);

  MEMBERS(WindowFishingHelp, UIHierarchyWindow, _picture, _text, _back, _next, turn)

 private:
  void show(int32 page);

  Ref<FishingPicture> _picture;
  UIEvent<std::string> _text, _back, _next;
  WindowTransmitData _data;
  int32 _page = 0;
};

}  // namespace morva
