// Pictures of the game, for the player's gallery.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// Of all that is on the screen.
void takeScreenshot();
/// Without menus and the HUD.
void takeScreenshotOfWorld();

}  // namespace morva
