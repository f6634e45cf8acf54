// What a member has written on the guild's board. The player can change their own words.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/window_creater.h"

namespace morva {

class WindowGuildBoard : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GuildBoard";
  struct WindowTransmitData {
    int32 Member = 0;
    std::string MessageText;
    std::function<void(std::string)> CallBack;  // told of other words only
  };
  void SetTransmitData(const WindowTransmitData& data);
  void SetMessageText(const std::string& typed);
  void OnSelectButtonClose();

  MEMBERS(WindowGuildBoard, UIHierarchyWindow, _name, _button, _text, SetMessageText,
          OnSelectButtonClose)

 private:
  UIEvent<std::string> _name, _button;
  Ref<InputField> _text;
  WindowTransmitData _data;
};

}  // namespace morva
