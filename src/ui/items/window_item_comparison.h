// Shows two items side by side: what one is, and what it would become.
#pragma once
#include "ui/items/item_description.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemComparison : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemComparison";
  struct WindowTransmitData {
    ItemRef LeftItem, RightItem;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowItemComparison, UIHierarchyWindow, _left, _right)

 private:
  Ref<ItemDescription> _left, _right;
};

}  // namespace morva
