// Brings what the system says to the window where it belongs.
#pragma once

namespace morva {

/// Once a frame. Does nothing where there is no window.
void takeWindowEvents();

}  // namespace morva
