// Sets crystas into the slots of an equipment, and takes them out again.
#pragma once
#include "ui/items/item_pick.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

/// The player chooses a slot, then what to do with it, then with which crysta or tool.
class WindowCrystaEquip : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_CrystaEquip";
  struct WindowTransmitData {
    ItemRef SelectItem;
    /// Told true once the server was asked, whatever it said.
    std::function<void(bool)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  /// What makes a weapon one of the island's fits into nothing else.
  static bool checkCrystaCanBeAttachedToItem(const Item& crysta, const Item& equipment);

  enum eCrystaEquipType : int32 { Equip, Extract, Destroy };
  void OnSelectButtonSlot(int32 type);
  void OnSelectButtonBack();
  void OnSelectSlotComment();
  void OnSelectCrystaComment() { _pick.explain(object()); }

  MEMBERS(WindowCrystaEquip, UIHierarchyWindow, _frame, _slotList, _crystaList, _name, _type,
          _slotMessage, _slotComment, _caption, _crystaComment, _showsSlots, _showsButtons,
          _showsCrystas, _canGoBack, _hasCrysta, _isCrystaChosen, _isListEmpty, OnSelectButtonSlot,
          OnSelectButtonBack, OnSelectSlotComment, OnSelectCrystaComment)

 private:
  enum eDisplayType { SelectSlot, SelectEquipType, SelectCrystaList };

  void show(eDisplayType display);
  void showSlot();
  void showCrysta();
  void chooseSlot(int32 crysta, ListChoice choice);
  void chooseCrysta(const ItemRef& item);
  std::vector<ItemRef> choices() const;
  /// What is in the chosen slot; none when it is empty, or none is chosen.
  ItemRef present() const;
  Task<> act();

  Ref<UIRect> _frame;
  Ref<ListScroll> _slotList, _crystaList;
  UIEvent<std::string> _name, _type, _slotMessage, _slotComment, _caption, _crystaComment;
  UIEvent<bool> _showsSlots, _showsButtons, _showsCrystas, _canGoBack, _hasCrysta, _isCrystaChosen,
      _isListEmpty;

  ItemRef _equipment;
  std::function<void(bool)> _callBack;
  eDisplayType _display = SelectSlot;
  eCrystaEquipType _operation = Equip;
  std::optional<int32> _place;
  ItemPick _pick;  // a crysta, or a tool
};

}  // namespace morva
