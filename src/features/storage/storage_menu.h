// Which menu shows the player's storage: all boxes as one list, or box by box.
#pragma once
#include <string>

namespace morva {

/// Its template, as the server allows and the player wants it.
std::string storageMenu();

}  // namespace morva
