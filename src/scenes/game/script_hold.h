// A script that runs has the field for itself: menus close, and the player stands.
#pragma once

namespace morva {

/// The player can neither walk nor look about.
bool isHeldByScript();
/// Once a frame.
void makeRoomForScript();

}  // namespace morva
