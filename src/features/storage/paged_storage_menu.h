// The player's storage box by box: one is chosen, then what to do with it, then the things.
#pragma once
#include "features/item/types.h"
#include "net/ask.h"
#include "net/deed.h"
#include "net/packets/basic.h"
#include "state/storage.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion_group.h"

namespace morva {

class StorageMenuVersion1Menu : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;

  void PushChangePageButton(int32 step);
  void showBoxes();
  void showWork();
  void showItems(bool isDeposit);
  /// From the things to what can be done with the box, from there to all boxes.
  void back();
  void choosePage(ButtonExpansionGroup::ButtonData tab);
  Task<> PushChangeNameButton();
  // With the chosen item
  Task<> deposit();
  Task<> pickUp();
  Task<> throwAway();
  Task<> lock();
  void preview();

  MEMBERS(StorageMenuVersion1Menu, UIHierarchyMenu, _panels, _title, _boxes, _available,
          _unavailable, _boxName, _boxUse, _kinds, _boxPlaces, _places, _tabs, _items, _words,
          _deposit, _pickUp, _throwAway, _lock, _preview, PushChangePageButton, showBoxes, showWork,
          showItems, choosePage, PushChangeNameButton, deposit, pickUp, throwAway, lock, preview,
          back)

 private:
  enum Panel { Boxes, Work, Items };
  void show(Panel panel);
  void refresh();
  void tapBox(int32 box);
  void tapItem(const ItemRef& item);
  StorageBox& box() const;
  std::string nameOf(int32 box) const;

  Task<> load();
  Task<> open(int32 box);
  Task<> end();
  Task<int32> askCount(const char* title) const;
  /// What the server does shows in the lists.
  Task<> settle(Deed<Verdict<ResultPacket>> question);

  std::vector<Ref<OpacityGroup>> _panels;
  UIEvent<std::string> _title;
  Ref<ListScroll> _boxes;
  UIEvent<std::string> _available, _unavailable;
  UIEvent<std::string> _boxName, _boxUse;
  std::vector<Ref<Label>> _kinds;  // how many things of each page
  UIEvent<std::string> _boxPlaces, _places;
  Ref<ButtonExpansionGroup> _tabs;
  Ref<ListScroll> _items;
  UIEvent<std::string> _words;
  Ref<ButtonExpansion> _deposit, _pickUp, _throwAway, _lock, _preview;

  Panel _panel = Boxes;
  int32 _boxPage = 0, _box = -1;  // the one that is chosen, and then open
  int32 _page = 0;                // ItemBag::Menu
  bool _isDeposit = false;
  ItemPick _pick;
};

}  // namespace morva
