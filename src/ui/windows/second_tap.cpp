/*
 * Makes a yes button deaf for a moment when it comes up where the player last pressed.
 */
#include "ui/windows/second_tap.h"

#include "engine/input/input.h"
#include "engine/task/waits.h"
#include "engine/ui/pointer.h"
#include "engine/ui/ui_rect.h"

namespace morva {

Task<> passOverSecondTap(Ref<OpacityGroup> yes) {
  constexpr float kFinger = 60;  // two taps of one never lie on the same spot
  const auto& button = rectOf(*yes);
  const auto [x, y, width, height] = button.area();
  // The margin lies on both sides: a button of 200 by 80 takes in 320 by 200.
  const Rect near{x - kFinger, y - kFinger, width + 2 * kFinger, height + 2 * kFinger};
  if (!near.contains(button.toLocal(input().lastPress()))) co_return;
  yes->touchable = false;
  // The wait is bound to the button's life, as the button is used again after it.
  co_await seconds(kSecondTap, yes->whileAlive());
  yes->touchable = true;
}

}  // namespace morva
