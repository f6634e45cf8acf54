// What didn't fit into the bag waits here until the player has given something up for it, or goes
// without it.
#pragma once
#include "features/items/item_manager.h"
#include "features/items/item_pick.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemCram : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemCram";
  void SetTransmitData(const WindowTransmitData&) { show(); }

  void OnSelectUserItemCategoryTab(int32 category);
  void OnSelectButtonCramExchange();
  /// What still waits is thrown away.
  void OnSelectButtonCramEnd();
  void OnSelectItemExplanation() { _shown.explain(object()); }

  void onCreate() override;
  void onStep() override;

  MEMBERS(WindowItemCram, UIHierarchyWindow, _listScrollCramItemList, _listScrollUserItemList,
          _stringEventExplanation, _boolEventSelected, OnSelectUserItemCategoryTab,
          OnSelectButtonCramExchange, OnSelectButtonCramEnd, OnSelectItemExplanation)

 private:
  void show();

  Ref<ListScroll> _listScrollCramItemList, _listScrollUserItemList;
  UIEvent<std::string> _stringEventExplanation;
  UIEvent<bool> _boolEventSelected;
  int32 _selectedTabIndex = ItemManager::MENU_HEAL;
  ItemPick _cram, _user, _shown;  // of each list, and the one tapped last
};

}  // namespace morva
