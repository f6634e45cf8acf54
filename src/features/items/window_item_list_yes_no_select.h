// Asks whether something may happen to these items.
#pragma once
#include "state/item.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemListYesNoSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemListYesNoSelect";
  enum class eDrawNameColorType { DrawColor, StallColor, StorageColor };
  enum class eDrawCountType { HaveNum, UserSelectNum };
  // Callers that name fields in the initializer must keep this order, as C++ demands, so moving a
  // field can break them.
  struct WindowTransmitData {
    std::string WindowTitleText, WindowMessageText;
    std::string WindowYesButtonText = "yes", WindowNoButtonText = "no";
    // References, not copies: a change made to an item elsewhere reaches the one listed here.
    std::vector<ItemRef> ItemList;
    std::function<void(bool)> CallBack;
    // Left alone, the last four give names in DrawColor, counts as HaveNum, the unit text, and no
    // bag totals.
    eDrawNameColorType UseItemNameColorType = eDrawNameColorType::DrawColor;
    eDrawCountType UseItemCountType = eDrawCountType::HaveNum;
    bool DispItemUnitText = true;
    bool DispItemIdAllSlotNumText = false;  // with how many of these the bag holds
  };
  void SetTransmitData(const WindowTransmitData& data);
  /// Answers once at most.
  void OnSelectYesNo(bool yes);

  MEMBERS(WindowItemListYesNoSelect, UIHierarchyWindow, _listScroll, _stringEventTitle,
          _stringEventMessage, _stringEventYesText, _stringEventNoText, OnSelectYesNo)

 private:
  Ref<ListScroll> _listScroll;
  UIEvent<std::string> _stringEventTitle, _stringEventMessage, _stringEventYesText,
      _stringEventNoText;
  std::function<void(bool)> _callBack;
};

}  // namespace morva
