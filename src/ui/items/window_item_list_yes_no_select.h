// Asks whether something may happen to these items.
#pragma once
#include "engine/ui/opacity_group.h"
#include "ui/items/item_row.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemListYesNoSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemListYesNoSelect";
  enum eDrawCountType { HaveNum, UserSelectNum };
  struct WindowTransmitData {
    std::string WindowTitleText, WindowMessageText;
    std::string WindowYesButtonText = "yes", WindowNoButtonText = "no";
    std::vector<ItemRef> ItemList;
    std::function<void(bool)> CallBack;
    eDrawNameColorType UseItemNameColorType = DrawColor;
    eDrawCountType UseItemCountType = HaveNum;
    bool DispItemUnitText = true;
    bool DispItemIdAllSlotNumText = false;  // behind how many of these the bag holds
  };
  void SetTransmitData(const WindowTransmitData& data);
  /// Answers once at most.
  void OnSelectYesNo(bool yes);

  MEMBERS(WindowItemListYesNoSelect, UIHierarchyWindow, _list, _title, _message, _yesText, _noText,
          _yes, OnSelectYesNo)

 private:
  Ref<ListScroll> _list;
  UIEvent<std::string> _title, _message, _yesText, _noText;
  Ref<OpacityGroup> _yes;  // its button
  std::function<void(bool)> _callBack;
};

}  // namespace morva
