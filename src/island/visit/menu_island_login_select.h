// The owner's four places, one at a time: what lies there, where one comes in, and the way to them.
#pragma once
#include "island/things/types.h"
#include "net/deed.h"
#include "net/packets/island.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/undisturbed.h"
#include "ui/widgets/button_expansion.h"
#include "ui/widgets/choice_stepper.h"

namespace morva {

/// Looking at another place shows it in place of the island that the player was on, which only the
/// server can bring back: whoever has looked about leaves by a move.
class MenuIslandLoginSelect : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override;

  void turn(int32 step);
  Task<> putIsland();
  Task<> clearPlace();
  Task<> go();
  Task<> leave();
  /// Where the owner comes in, and where guests do.
  void showStarts(bool shown) { _startsPlace(_choosesStarts = shown); }
  void back();
  Task<> saveStarts();

  MEMBERS(MenuIslandLoginSelect, UIHierarchyMenu, _heading, _hint, _edits, _put, _clear, _go,
          _startsPlace, _own, _guests, turn, putIsland, clearPlace, go, leave, back, showStarts,
          saveStarts)

 private:
  void look(int32 place);
  void show();
  void offerStarts();
  Task<int32> chooseIsland();
  Task<> move(int32 place);
  Task<> settle(Deed<Verdict<IslandAddPacketRes>> deed, const char* failure);
  Task<> readAnew();

  UIEvent<std::string> _heading, _hint;
  UIEvent<bool> _edits, _startsPlace;
  Ref<ButtonExpansion> _put, _clear, _go;
  Ref<ChoiceStepper> _own, _guests;
  std::vector<int32> _entrances;  // the places that these two offer

  std::shared_ptr<CloseUp> _sight;
  int32 _from = 1, _shown = 1;  // places
  bool _isChanged = false, _choosesStarts = false;
  std::optional<Undisturbed> _away;  // once the player has looked about
};

}  // namespace morva
