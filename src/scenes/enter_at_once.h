// For those who work on the game: into it without the title, the terms and the choices.
#pragma once
#include <string>

#include "engine/task/task.h"

namespace morva {

/// Begins the game in its first world, without the page that greets each day, as the character of
/// this name, or as the first one there is. All archives must be there. Throws std::runtime_error
/// when it can't.
Task<> enterAtOnce(std::string character = "");
/// The same, and opens a menu there.
Task<> openAtOnce(std::string menu, std::string character = "");

}  // namespace morva
