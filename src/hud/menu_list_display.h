// The list of menus, which the header's button opens over the field.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/ui/opacity_group.h"
#include "hud/menu_orders.h"
#include "ui/list/list_scroll.h"
#include "ui/output.h"

namespace morva {

/// A main list, and below some of its categories one list each. It hides the field's controls, and
/// closes once a menu opens.
class MenuListDisplay : public Singleton<MenuListDisplay> {
 public:
  enum eListTypes : int32 { Default, Island };

  bool IsMenuActive() const { return _group && _group->touchable; }
  void SetMenuListActive(bool active);
  CallbackList<> OnChangedMenuActiveAction;

  void showMainList();
  /// Opens for a menu that stands beside it.
  void accompany();
  /// The ordinary menus, or those of the island that the player is on.
  void SetListType(eListTypes type);

  void OnSelectButtonBackMenuList() { showMainList(); }
  void OnSelectButtonListTypeChange() { SetListType(_type == Default ? Island : Default); }
  void OnSelectButtonMenuSort();

  MEMBERS(MenuListDisplay, Singleton<MenuListDisplay>, _group, _list, _titleText, _hasBackButton,
          _isOnIsland, _typeButtonText, OnSelectButtonBackMenuList, OnSelectButtonListTypeChange,
          OnSelectButtonMenuSort)

 protected:
  void onCreate() override;
  void onStart() override;

 private:
  int32 shownList() const;
  MenuOrders::List orderOf(int32 list) const;
  void show(int32 category);
  void choose(int32 category);
  void setOrder(std::optional<std::vector<int32>> order);

  Ref<OpacityGroup> _group;
  Ref<ListScroll> _list;
  Output<std::string> _titleText, _typeButtonText;  // keys
  Output<bool> _hasBackButton, _isOnIsland;

  MenuOrders _orders;
  eListTypes _type = Default;
  int32 _category = -1;  // whose list is shown; -1 for the main one
};

/// False where there is none.
bool isMenuListOpen();

}  // namespace morva
