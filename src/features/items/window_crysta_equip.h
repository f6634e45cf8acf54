// Sets crystas into the slots of an equipment, and takes them out again.
#pragma once
#include "features/items/item_pick.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

/// The player chooses a slot, then what to do with it, then with which crysta or tool.
class WindowCrystaEquip : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_CrystaEquip";
  struct WindowTransmitData {
    ItemRef SelectItem;
    std::function<void(bool)> CallBack;  // told true once the server was asked, whatever it said
  };
  void SetTransmitData(const WindowTransmitData& data);

  /// What makes a weapon one of the island's fits into nothing else.
  static bool checkCrystaCanBeAttachedToItem(const Item& crysta, const Item& equipment);

  MEMBERS(WindowCrystaEquip, UIHierarchyWindow)
};

}  // namespace morva
