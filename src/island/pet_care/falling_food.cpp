/*
 * Moves a picture in a straight line within the given seconds, a step each frame, and leaves it
 * visible.
 */
#include "island/pet_care/falling_food.h"

#include "engine/base/clock.h"
#include "engine/task/waits.h"

namespace morva {

Task<> FallingFood::fall(Vector2 from, Vector2 to, float seconds, Color kind) {
  setColor(kind);
  object().setActive(true);
  for (float left = seconds; left > 0; left -= clock().frameSeconds()) {
    // Runs backwards: `left` shrinks, so the share of `from` goes from 1 towards 0.
    rect().setPosition(lerp(to, from, left / seconds));
    co_await nextFrame(whileAlive());
  }
}

}  // namespace morva
