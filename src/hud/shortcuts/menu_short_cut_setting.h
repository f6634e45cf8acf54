// The menu in which players fill their shortcut bar.
#pragma once
#include "hud/shortcuts/shortcut_unit.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {

/// A tap selects a slot and tells what it does, the next one offers what else it could hold. What
/// the player has changed is kept once the menu closes.
class MenuShortCutSetting : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;

  void OnSelectBackButton();
  void turnPage(int32 by);
  void addColumn();
  void addPair();
  /// While it is on, a tap on a second slot lets the two change places.
  void toggleExchange() { setExchange(!_exchanges); }
  void empty();
  void turnType(int32 by);
  void openAutoItem();

  MEMBERS(MenuShortCutSetting, UIHierarchyMenu, _panels, _original, _places, _list, _columnFrame,
          _page, _columns, _pairs, _exchange, _explanation, _canEmpty, _type, _comment,
          OnSelectBackButton, turnPage, addColumn, addPair, toggleExchange, empty, turnType,
          openAutoItem)

 protected:
  void onDestroy() override;

 private:
  enum Panel : size_t { SLOTS, CATALOGUE, AUTO_ITEM };
  void show(Panel panel);

  void load();
  void press(ShortCutUnit& pressed);
  void select(int32 place);
  void setExchange(bool exchanges);
  void explain();

  void showCatalogue();
  void choose(const ShortCutSaveDataUnit& offer);
  Task<> assign(ShortCutSaveDataUnit offer);
  void put(const ShortCutSaveDataUnit& content);

  std::vector<Ref<OpacityGroup>> _panels;
  Ref<ShortCutUnit> _original;  // copied for each slot
  std::vector<Ref<SceneObject>> _places;
  Ref<ListScroll> _list;
  Ref<UIRect> _columnFrame;  // around those that the bar shows
  Output<std::string> _page, _columns, _pairs, _exchange, _explanation, _type, _comment;
  Output<bool> _canEmpty;

  std::vector<Ref<ShortCutUnit>> _slots;  // by their places in the bar
  Panel _panel = SLOTS;
  int32 _selected = -1;  // a place
  bool _exchanges = false;
  uint8 _offered = TYPE_ALL;                    // which kind the catalogue shows
  std::optional<ShortCutSaveDataUnit> _choice;  // in the catalogue
};

}  // namespace morva
