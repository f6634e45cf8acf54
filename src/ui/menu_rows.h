// The rows of the list of menus. A feature adds its own, beside the menu that it opens:
//
//   const auto inMenus =
//       menuRows({{46, CHARACTER_LIST, "mascot_string"_text, "UI_Menu_Mascot"}});
#pragma once
#include <initializer_list>
#include <vector>

#include "engine/base/types.h"
#include "state/settings/feature_config.h"

namespace morva {

/// Those below a row of the main list bear its number.
enum MenuLists : int32 {
  MAIN_LIST = -1,
  ISLAND_LIST = -2,
  CHARACTER_LIST = 0,
  COMMUNITY_LIST = 4,
  SETTING_LIST = 5,
  LOGOUT_LIST = 6,
  ISLAND_SETTING_LIST = 29,
  ISLAND_MOVE_LIST = 31,
};

struct MenuRow {
  /// Why somebody can't choose it. A mystery isn't even named.
  struct Condition {
    bool (*holds)();
    const char* refusal;  // key of what the log says
    bool isMystery = false;
  };
  /// Where the player has it: in the field, on the own island, on somebody else's, on the own one
  /// while it is open to others.
  enum Places : uint8 { GAME = 1, EDIT = 2, VISIT = 4, OPEN = 8, ISLAND = 14, ALL = 15 };

  int32 id;  // for good: players' own orders are stored by it
  int32 list;
  const char* label;                         // its key
  const char* menu = nullptr;                // that it opens,
  uint8 places = ALL;                        // bits of Places
  int32 FeatureConfig::* feature = nullptr;  // that has to be on
  bool (*act)() = nullptr;  // what it does in place of a menu; false leaves the list as it is
  const Condition* only = nullptr;
  const char* icon = nullptr;   // of the main list's rows
  const char* above = nullptr;  // label of the row that it stands above; else they go by number
};

/// At the program's start. No number is another row's.
bool menuRows(std::initializer_list<MenuRow> rows);

/// None of a number that no row has.
const MenuRow* menuRow(int32 id);
std::vector<int32> allMenuRows();
/// What a list holds where the player is, in the order that it has by itself. Empty for a row
/// without a list.
std::vector<int32> defaultMenuList(int32 list);

bool isOnOwnIsland();
extern const MenuRow::Condition kOnOwnIsland;

}  // namespace morva
