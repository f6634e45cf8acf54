// The rows of the list of menus: what each is called, who may choose it, and what it does.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct MenuCategory {
  /// Why somebody can't choose it. A mystery isn't even named.
  struct Condition {
    bool (*holds)();
    const char* refusal = nullptr;  // key of what the log says; none: nothing
    bool isMystery = false;
  };

  const char* label;           // its key
  const char* icon = nullptr;  // of the main list's rows
  const char* menu = nullptr;  // that it opens,
  bool (*act)() = nullptr;     // or what else it does, as chooseMenuCategory() says
  const Condition* only = nullptr;
};

/// Lists of categories. Those below a category of the main list bear its number.
enum MenuLists : int32 { MAIN_LIST = -1, ISLAND_LIST = -2 };

/// None beyond the last one.
const MenuCategory* menuCategory(int32 id);
/// What a list holds where the player is, in the order that it has by itself. Empty for a category
/// without a list.
std::vector<int32> defaultMenuList(int32 list);

void openMenu(const char* name);
/// False, and the log says so, for who is in none.
bool openGuildMenu();

/// Whether the player may choose it now. The log says why not, if it is to.
bool IsValidCategory(int32 id, bool useLog);
/// Does what it is there for. False when that leaves the list as it is.
bool chooseMenuCategory(int32 id);
/// As a row shows it.
std::string menuCategoryName(int32 id);

}  // namespace morva
