// What comes of the rows of the list of menus (ui/menu_rows.h).
#pragma once
#include <string>

#include "ui/menu_rows.h"

namespace morva {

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
