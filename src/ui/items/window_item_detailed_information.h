// Tells what an item is.
#pragma once
#include "ui/items/item_description.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemDetailedInformation : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemDetailedInformation";
  struct WindowTransmitData {
    // Must be set before SetTransmitData(), which dereferences it.
    ItemRef Item;
    // May be empty; it is called after the base class has done its own onDestroy().
    Callback OnDestroyCallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);
  void onDestroy() override;

  MEMBERS(WindowItemDetailedInformation, UIHierarchyWindow, _item)

 private:
  Ref<ItemDescription> _item;
  // Kept from SetTransmitData() until the window ends.
  Callback _onDestroyCallBack;
};

}  // namespace morva
