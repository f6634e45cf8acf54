#include "skills/presentation/pop_up.h"

#include "foundation/localized_text.h"
#include "presentation/overlay/floating_text.h"

namespace morva {
namespace {

/// How it leaps: first there, then in two hops, at last away.
struct Leap {
  const char* text;
  uint32 color;
  int32 start;    // how far above the place, in units of the screen
  int32 hops[3];  // the last one as it fades
  float largest;
};
constexpr Leap kLeaps[] = {
    {"skill_rage_up_pop_up"_text, 0xFFFF0066, -65, {-25, -15, -20}, 34},
    {"skill_rage_down_pop_up"_text, 0xFF00FFFF, -115, {10, 25, 20}, 30},
};

}  // namespace

void showPopUp(PopUp which, Vector3 at, int32 delay) {
  constexpr int32 kSize = 18;
  const auto& leap = kLeaps[int(which)];
  CharDisplay text(at, getRString(leap.text), leap.color, kSize);
  text.AddMotionShow(false, 0)
      .AddMotionShow(true, delay)
      .AddMotionDistanceMove(50, float(leap.start), 0, 0)
      .Next()
      .AddMotionDistanceMove(0, float(leap.hops[0]), 0, 300)
      .AddMotionScale(leap.largest, 0, 300)
      .Next()
      .AddMotionDistanceMove(0, float(leap.hops[1]), 0, 300)
      .AddMotionScale(kSize, 0, 300)
      .Next()
      .AddMotionAlpha(155, 0, 500)
      .Next()
      .AddMotionDistanceMove(0, float(leap.hops[2]), 0, 700)
      .AddMotionAlpha(0, 0, 700);
  ShowFloatingText(std::move(text));
}

}  // namespace morva
