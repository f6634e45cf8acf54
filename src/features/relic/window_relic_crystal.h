// Shows a crystal, what there is to say of it, and what can be done with it.
#pragma once
#include "features/relic/cells_picture.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowRelicCrystal : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_RelicCrystal";
  struct Choice {
    std::string text;
    bool isPossible = true;
  };
  struct WindowTransmitData {
    std::string Title;
    RelicCrystalPacket Crystal;
    std::string Message;                  // none: its own comment
    std::vector<Choice> Choices;          // three at most
    std::function<void(int32)> CallBack;  // told which; not called when the player closes it
  };
  void SetTransmitData(const WindowTransmitData& data);
  void choose(int32 choice);

  MEMBERS(WindowRelicCrystal, UIHierarchyWindow, _title, _name, _message, _picture, _buttons,
          choose)

 private:
  UIEvent<std::string> _title, _name, _message;
  Ref<CellsPicture> _picture;
  std::vector<Ref<ButtonExpansion>> _buttons;
  std::function<void(int32)> _answer;
};

}  // namespace morva
