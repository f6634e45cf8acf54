// What planters bore: before it is reaped, and while it waits in the box to be taken.
#pragma once
#include "features/item/types.h"
#include "state/farm.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

/// How much there will be, as far as one can see.
std::string yieldText(const Plant& plant);
/// The player is asked when the box is nearly full.
Task<bool> mayFillBox(Plant plant, Ref<SceneObject> owner);
/// Until the player has seen it.
Task<> showHarvest(std::vector<CultivationHarvestDataPacket> harvest, Ref<SceneObject> owner);

/// The box.
class WindowIslandHarvestMenu : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandHarvestMenu";
  struct WindowTransmitData {};
  void SetTransmitData(const WindowTransmitData&);

  void explain() { _pick.explain(object()); }
  Task<> take();
  Task<> throwAway();

  MEMBERS(WindowIslandHarvestMenu, UIHierarchyWindow, _list, _fullness, _comment, _isChosen,
          explain, take, throwAway)

 private:
  void show();
  void choose(const ItemRef& item);
  void showChoice();
  Task<> empty(int8 how, const char* question);

  Ref<ListScroll> _list;
  UIEvent<std::string> _fullness, _comment;
  UIEvent<bool> _isChosen;
  ItemPick _pick;
};

}  // namespace morva
