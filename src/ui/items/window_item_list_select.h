// Lets the player take one of several items.
#pragma once
#include "ui/items/item_pick.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemListSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemListSelect";
  struct WindowTransmitData {
    std::string TitleText;
    std::string ListElementEmptyText = "list_data_empty", CloseButtonText = "close";
    ItemRef BeginningSelectItem;  // the first tap on it takes it
    std::vector<ItemRef> ItemList;
    std::function<void(ItemRef)> CallBack;  // not called when the player takes none; may lack
    std::vector<int32> EquippedItemUUIDList;
    bool UseDispEquipStarText = false;
    bool UseDispStackText = false;  // instead of the star's
    Callback ActionEvent;           // of one more button, if there is to be one
    std::string ActionEventButtonText;
  };
  void SetTransmitData(const WindowTransmitData& data);

  void OnSelectItemExplanation() { _pick.explain(object()); }
  void OnSelectActionButton();
  void OnSelectTakeButton() { OnSelectListItem(_pick.chosen()); }

  MEMBERS(WindowItemListSelect, UIHierarchyWindow, _list, _title, _emptyText, _isEmpty, _closeText,
          _explanation, _isChosen, _isThing, _action, _take, OnSelectItemExplanation,
          OnSelectActionButton, OnSelectTakeButton)

 private:
  void OnSelectListItem(const ItemRef& item);
  void showExplanation();
  std::string name(const ItemRef& item) const;
  std::string secondColumn(const ItemRef& item) const;

  Ref<ListScroll> _list;
  Ref<ButtonExpansion> _action, _take;
  UIEvent<std::string> _title, _emptyText, _closeText, _explanation;
  UIEvent<bool> _isEmpty, _isChosen;
  UIEvent<bool> _isThing;  // not a row that stands for none
  WindowTransmitData _windowData;
  ItemPick _pick;
};

}  // namespace morva
