// A weapon that a crysta makes one of the island's can be worn as either: asks as which.
#pragma once
#include "state/item.h"
#include "ui/window_creater.h"

namespace morva {

class WindowEquipCrystaWeaponModeSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_EquipCrystaWeaponModeSelect";
  enum eResult : int32 { EquipNormalMode, EquipDressUpMode };
  struct WindowTransmitData {
    ItemRef EquipItem;
    std::function<void(eResult)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);
  void OnSelectMode(int32 mode);

  MEMBERS(WindowEquipCrystaWeaponModeSelect, UIHierarchyWindow, _message, OnSelectMode)

 private:
  UIEvent<std::string> _message;
  std::function<void(eResult)> _callBack;
};

}  // namespace morva
