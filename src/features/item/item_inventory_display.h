// The bag and the premium box, as menus and windows show them: categories, items, and what can be
// done with them. See ItemInventory.xml.
#pragma once
#include "net/ask.h"
#include "net/packets/basic.h"
#include "ui/items/item_choice.h"
#include "ui/items/item_pick.h"
#include "ui/items/item_row.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_base.h"
#include "ui/widgets/button_expansion_group.h"

namespace morva {

/// What the menu that it stands in wants of it.
struct ItemInventorySettingGroup {
  std::vector<int32> ActiveCategoryList;  // ItemBag::Menu
  std::vector<int32> ActiveFunctionList;  // ItemInventoryDisplay::eFunctionType
  uint32 ItemListFilter = 0;              // ItemBag::Filter
  /// In place of the bag. Its tabs tell how much there is of each category.
  std::function<ItemBag::Items(int32 category)> ItemList;
  std::function<void(ItemRef, int32 count)> SelectItemCallBack;
  bool SkipFunctionSelectItemFlag = false;   // a second tap on a row asks how many
  std::shared_ptr<const ItemChoice> Choice;  // shown beside what there is of each
  int32 PossibleSelectElementNum = 0;  // places that may be taken in all; 0: as many as there are
  std::function<void(ItemRef)> PossibleSelectLimitCallback;  // no more of it may be taken
  Callback DestroyCallBack;
  eDrawNameColorType UseItemNameColorType = DrawColor;
};

class ItemInventoryDisplay : public Component {
 public:
  enum eFunctionType : int32 {
    Use,
    Preview,
    Dispose,
    Lock,
    MultipleSelect,
    MailAttachedItem,
    SelectItem
  };

  /// Of the premium box, where it has categories of its own.
  enum ChargeCategory : int32 { FOR_USE, HOLDS_ITEMS, APPEARANCE, EQUIPMENT, OTHERS };

  void SettingItemInventory(ItemInventorySettingGroup settings);
  const ItemRef& GetLastSelectedItem() const { return _pick.chosen(); }
  /// How many of it may be taken, by what is taken already.
  int32 GetPossibleSelectHaveItemCount(const Item& item) const;

  void OnSelectItemCategoryTab(ButtonExpansionGroup::ButtonData tab);
  void OnSelectFunctionButton(int32 function);
  void OnSelectItemExplanation() { _pick.explain(object()); }

  /// All as it is now. The list keeps its place.
  void refresh();

  void onCreate() override;

  MEMBERS(ItemInventoryDisplay, Component, _tabs, _chargeTabs, _tabsPlace, _chargeTabsPlace,
          _functions, _list, _explanation, _hasChoice, _count, _emptyText, OnSelectItemCategoryTab,
          OnSelectFunctionButton, OnSelectItemExplanation)

 private:
  // ---- What it shows: item_inventory_display.cpp
  /// The premium box, in place of the bag.
  bool isChargeView() const;
  ItemBag::Items listed() const;
  bool isSelected(const ItemRef& item) const;
  std::string nameOf(const ItemRef& item) const;
  std::string countOf(const ItemRef& item) const;
  void tap(const ItemRef& item);
  void clearSelection();
  // Of the selection
  ItemBag::Items disposable() const;
  bool isAllLocked() const;  // or marked, in the premium box
  void showTabs();
  void openCategory(int32 tab);
  Task<> openBox();

  // ---- Its buttons
  struct Face {
    const char* label;
    bool isPossible;
  };
  struct Function {
    Face (ItemInventoryDisplay::*face)() const;
    Task<> (ItemInventoryDisplay::*act)();
  };
  static const Function kFunctions[];
  bool hasOne() const { return !_isMultiple && _pick; }
  Face useFace() const;
  Face previewFace() const;
  Face disposeFace() const;
  Face lockFace() const;
  Face multipleFace() const;
  Face attachFace() const;
  Face selectFace() const;

  // ---- What they do: item_inventory_actions.cpp
  Task<> use();
  Task<> wear(ItemRef item);
  Task<> useFromBox(ItemRef item);
  Task<> preview();
  Task<> dispose();
  Task<> lock();
  Task<> toggleMultiple();
  Task<> attach() { return take(_pick.chosen(), MailAttachedItem); }
  Task<> select() { return take(_pick.chosen(), SelectItem); }
  Task<> take(ItemRef item, eFunctionType function);
  /// The player says how many, whatever it is.
  Task<> takeCounted(ItemRef item);
  /// The menu closes once an item does its work; else another one can be chosen.
  void end(bool isDone);

  Ref<ButtonExpansionGroup> _tabs, _chargeTabs;  // the last tab of each leads to the other
  Ref<OpacityGroup> _tabsPlace, _chargeTabsPlace;
  std::vector<Ref<ButtonExpansion>> _functions;  // by eFunctionType
  Ref<ListScroll> _list;
  UIEvent<std::string> _explanation, _count, _emptyText;
  UIEvent<bool> _hasChoice;

  ItemInventorySettingGroup _settings;
  std::vector<ItemPick> _selection;  // one, or in multiple selection any number
  ItemPick _pick;                    // the one that was tapped last
  int32 _tab = 0;
  bool _isCharge = false;  // the tabs are those of the premium box
  bool _isMultiple = false;
};

}  // namespace morva
