// Tells what a smith's work takes, and asks whether to go on.
#pragma once
#include "features/strengthen/smith_work.h"
#include "ui/window_creater.h"

namespace morva {

class WindowEquipStrengthConfirmMaterial : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_EquipStrengthConfirmMaterial";
  struct WindowTransmitData {
    SmithWork Work;
    ItemRef EquipItem;  // the piece that the player gives; none when something new is made
    const char* Question = "";
    std::function<void(bool)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  void OnPushOkButton() { answer(true); }
  void OnPushCancelButton() { answer(false); }

  MEMBERS(WindowEquipStrengthConfirmMaterial, UIHierarchyWindow, _needs, _price, _question,
          OnPushOkButton, OnPushCancelButton)

 private:
  void answer(bool isSure);

  Ref<ListScroll> _needs;
  UIEvent<std::string> _price, _question;
  std::function<void(bool)> _callBack;
};

}  // namespace morva
