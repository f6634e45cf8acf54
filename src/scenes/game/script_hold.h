// A script that runs has the field for itself: menus close, and the player stands.
#pragma once

namespace morva {

/// Once a frame.
void makeRoomForScript();

}  // namespace morva
