// The panel by which every menu of the islands lets the player choose from what they own. See
// IslandInventory.xml.
#pragma once
#include "features/item/types.h"
#include "island/inventory/categories.h"
#include "island/inventory/thing_types.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_base.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/widgets/gauges.h"

namespace morva {

/// What the menu that it stands in wants of it.
struct IslandInventorySetting {
  enum Command : int32 { SELECT, PUT_AWAY, PUT, USE, SWITCHING, LOOK, NARROW_DOWN };

  std::vector<IslandCategory> categories;  // one at least
  std::vector<Command> commands{SELECT};
  std::string heading;  // in place of the categories' names
  /// More than players read of a thing.
  std::function<std::string(const Item&)> note;

  /// The choice. Each thing tells in userSelectNum how many of it.
  std::function<void(ItemBag::Items)> taken;
  std::function<void(ItemRef)> tapped;
  std::function<void(ItemRef)> lookedFor;

  // Several things, each with a number: SELECT asks how many, USE takes them all.
  /// How many of it may be chosen, beside what is chosen already. None: one thing is enough.
  std::function<int32(const Item& thing, const ItemBag::Items& chosen)> most;
  struct Cost {
    std::string text;
    float part = 0;  // of a gauge, up to 1
  };
  std::function<Cost(const ItemBag::Items& chosen)> cost;
  ItemBag::Items chosen;  // what the choice begins with
};

class IslandInventoryDisplay : public Component {
 public:
  using Setting = IslandInventorySetting;

  void SettingIslandInventory(IslandInventorySetting setting);
  IslandCategory category() const;
  /// All as it is now. The list keeps its place.
  void refresh();

  void turnCategory(int32 step);
  void chooseCategory(ButtonExpansionGroup::ButtonData tab) { open(size_t(tab.index)); }
  void press(int32 command);
  void explain() { _pick.explain(object()); }

  MEMBERS(IslandInventoryDisplay, Component, _commands, _list, _heading, _comment, _emptyText,
          _information, _canExplain, _costText, _cost, _costPlace, turnCategory, chooseCategory,
          press, explain)

 private:
  struct Face {
    const char* label;
    bool isPossible;
  };
  Face faceOf(Setting::Command command) const;
  void open(size_t category);
  void tap(const ItemRef& thing);
  ItemBag::Items things() const;
  ItemBag::Items chosen() const;
  void showCost(const ItemBag::Items& chosen);
  std::string information() const;

  Task<> select();
  void take(ItemBag::Items things);
  Task<> narrowDown();

  std::vector<Ref<ButtonExpansion>> _commands;  // by Setting::Command
  Ref<ListScroll> _list;
  UIEvent<std::string> _heading, _comment, _emptyText, _information, _costText;
  UIEvent<bool> _canExplain, _costPlace;
  UIEvent<float> _cost;

  Setting _setting;
  size_t _category = 0;
  bool _isApart = false;  // what is placed is listed one by one
  ItemPick _pick;
  std::map<int32, ItemRef> _counted;  // by uuid
  std::optional<ThingTypes> _types;
  size_t _group = 0;  // of thingGroups()
};

}  // namespace morva
