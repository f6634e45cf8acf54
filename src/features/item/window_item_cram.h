// What didn't fit into the bag waits here until the player has given something up for it, or goes
// without it.
#pragma once
#include "state/bag.h"
#include "ui/items/item_pick.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemCram : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemCram";
  void SetTransmitData(const WindowTransmitData&) { _tabs->OnButton_Select(_menu); }

  void OnSelectUserItemCategoryTab(ButtonExpansionGroup::ButtonData tab);
  void OnSelectButtonCramExchange();
  /// What still waits is thrown away, if the player agrees.
  Task<> OnSelectButtonCramEnd();
  void OnSelectItemExplanation() { _shown.explain(object()); }

  void onCreate() override;
  /// It stays as long as something waits, and somebody lives to decide.
  void onStep() override;

  MEMBERS(WindowItemCram, UIHierarchyWindow, _waiting, _own, _tabs, _explanation, _isChosen,
          _isOwnEmpty, OnSelectUserItemCategoryTab, OnSelectButtonCramExchange,
          OnSelectButtonCramEnd, OnSelectItemExplanation)

 private:
  void show();
  void choose(ItemPick WindowItemCram::* pick, const ItemRef& item);

  Ref<ListScroll> _waiting, _own;
  Ref<ButtonExpansionGroup> _tabs;
  UIEvent<std::string> _explanation;
  UIEvent<bool> _isChosen, _isOwnEmpty;
  int32 _menu = ItemBag::MENU_HEAL;
  ItemPick _waitingPick, _ownPick, _shown;  // of each list, and the one tapped last
};

}  // namespace morva
