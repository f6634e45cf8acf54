/*
 * Counts steps and, after a quarter second or more, shows their rate: 15 in 0.25 s read 60.
 */
#include "ui/fps_display.h"

#include "engine/base/clock.h"

namespace morva {

void FPSDisplay::onStep() {
  ++_frames;
  double now = clock().realTime(), time = now - _last;
  if (time < 0.25) return;
  shown(std::to_string(toWhole<int32>(_frames / time)));
  _frames = 0, _last = now;
}

}  // namespace morva
