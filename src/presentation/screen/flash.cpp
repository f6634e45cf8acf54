/*
 * Picks a colour from a table, black for an unknown number, and hands the flash to the script's
 * fade.
 */
#include "presentation/screen/flash.h"

#include "presentation/screen/screen_fade.h"

namespace morva {

void SetFlashMonitor(int32 color, int32 alpha, int32 speed) {
  constexpr uint32 kColors[] = {0xFF000000, 0xFFFFFFFF, 0xFF960018, 0xFF00FF00, 0xFF0000FF,
                                0xFF00FFFF, 0xFFFF00FF, 0xFFFFFF00, 0xFF288287};
  const bool isKnown = color >= 0 && size_t(color) < std::size(kColors);
  const Color shown = Color::argb(kColors[isKnown ? color : 0]);
  scriptFade().setAlpha(alpha);
  // The sign chooses the direction: -5 fades out with 5, 5 fades in with 5.
  speed < 1 ? scriptFade().Fadeout(-speed, shown) : scriptFade().Fadein(speed, shown);
}

}  // namespace morva
