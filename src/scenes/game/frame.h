// What the field does in each frame.
#pragma once

namespace morva {

void passFrame();
/// The application was paused for so long; frames don't contain that time.
void countAway(double seconds);

}  // namespace morva
