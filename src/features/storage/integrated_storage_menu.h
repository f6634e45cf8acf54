// The player's storage as one list beside the bag, and what goes from one to the other.
#pragma once
#include "features/storage/transfer.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/widgets/input_field_expansion.h"

namespace morva {

/// One of the two lists can be touched at a time; a touch on the other one takes it there.
class StorageMenuVersion2Menu : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;

  enum Side : int32 { WINDOW_STORAGE, WINDOW_BAG };
  void ChangeActiveWindow(int32 side);
  void choosePage(ButtonExpansionGroup::ButtonData tab);
  void clearSearch();
  // The buttons between the lists
  Task<> move();
  void chooseMany();
  Task<> depositAll();
  Task<> throwAway();
  Task<> lock();
  void preview();
  void showFilter(bool shown);
  /// Closes the filter first.
  void back();

  MEMBERS(StorageMenuVersion2Menu, UIHierarchyMenu, _lists, _tabs, _masks, _counts, _search,
          _filter, _kindList, _canClear, _move, _many, _depositAll, _throwAway, _lock, _preview,
          _filterButton, ChangeActiveWindow, choosePage, clearSearch, move, chooseMany, depositAll,
          throwAway, lock, preview, showFilter, back)

 private:
  // What it shows: integrated_storage_menu.cpp
  bool isBag() const { return _side == WINDOW_BAG; }
  int32 page() const { return _pages[_side]; }
  /// Whether they are one row of this side's list.
  bool isSame(const Item& one, const Item& other) const;
  bool isChosen(const ItemRef& item) const;
  /// Either the player reads about what is tapped twice, or it is one of many.
  void tap(const ItemRef& item, int32 count);
  void clearChoice();
  void showFound();
  void showAll();
  /// Something has moved. What was asked before the menu opened may have been settled only now.
  void follow();
  void showButtons();
  void checkKind(const StorageKind& kind);

  // What it does: storage_transfers.cpp
  Task<> load();
  Task<bool> loadLists();
  Task<> end();
  /// All that is neither worn nor locked.
  std::vector<Chosen> depositable() const;
  /// The store is another now.
  void readStored();
  void takeNew();
  Task<> transfer(std::vector<Chosen> chosen);
  Task<StorageTransfer> send(StorageTransfer transfer);
  void tell(const StorageTransfer& transfer) const;
  Task<> offerPlaces(bool hasMoved, int32 missing);
  Task<> offerBiggerBag(bool hasMoved, int32 missing);
  Task<> visitShop(bool hasMoved, int32 missing);

  // By Side
  std::vector<Ref<ListScroll>> _lists;
  std::vector<Ref<ButtonExpansionGroup>> _tabs;
  std::vector<Ref<OpacityGroup>> _masks;
  std::vector<Ref<Label>> _counts;
  Ref<InputFieldExpansion> _search;
  Ref<OpacityGroup> _filter;
  Ref<ListScroll> _kindList;
  UIEvent<bool> _canClear;
  Ref<ButtonExpansion> _move, _many, _depositAll, _throwAway, _lock, _preview, _filterButton;

  Side _side = WINDOW_BAG;
  int32 _pages[2] = {};            // ItemBag::Menu
  std::map<int32, uint8> _hidden;  // kinds that the filter leaves out, by page
  std::vector<StoredItem> _stored, _merged;
  std::vector<Chosen> _chosen;  // on this side; one, unless the player chooses many
  bool _isMany = false;
  int32 _tasks = 0;  // that read the storage themselves
};

}  // namespace morva
