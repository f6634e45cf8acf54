// What the owner of a stall does with one of its sellers: chooses the shelf that it shows, changes
// what lies there, and takes the money.
#pragma once
#include "island/stall/stall_draft.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandStallEdit : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandStallEdit";
  struct WindowTransmitData {
    int32 Seller = 0;  // as a thing on the island
  };
  void SetTransmitData(const WindowTransmitData& data) { _seller = data.Seller; }
  Task<bool> InitializeAsync() override;

  /// To the next shelf, or the one before it.
  void turn(int32 step);
  Task<> collect();
  void changeWords();
  void searchGoods();

  // Changing what lies there. The server hears of it at the end.
  Task<> beginEditing();
  Task<> changeGoods();
  void takeBack();
  /// Ends that, or closes the window. What the server refuses stays to be changed, unless the owner
  /// gives it up.
  Task<> back();

  MEMBERS(WindowIslandStallEdit, UIHierarchyWindow, _list, _shelfName, _takings, _worth, _looking,
          _editing, _canTurnBack, _canTurnOn, _canChange, _canTakeBack, turn, collect, changeWords,
          searchGoods, beginEditing, changeGoods, takeBack, back)

 protected:
  /// A long call ends the link, and the window with it: what was arranged leaves now.
  void onPause() override;
  /// A lost link takes the window away.
  void onDestroy() override;

 private:
  Task<> heedSales();
  Task<> endEditing();
  Task<> keep();
  Task<> watch();
  Task<> refresh();
  std::function<void()> lookAgain();
  void load();
  void show();
  int32 chosenIndex() const { return StallDraft::indexOf(_shelf, _place); }
  /// The server hears which shelf the seller shows.
  Task<bool> saveShelfOfSeller();

  Ref<ListScroll> _list;
  UIEvent<std::string> _shelfName, _takings, _worth;
  UIEvent<bool> _looking, _editing, _canTurnBack, _canTurnOn, _canChange, _canTakeBack;

  int32 _seller = 0, _shelf = 1;
  int32 _place = -1;        // the chosen one
  bool _isEditing = false;  // the owner changes what lies there
  bool _isEnding = false;   // the server, or the owner, is asked about it
  StallDraft _draft;
};

}  // namespace morva
