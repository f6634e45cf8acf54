/*
 * Counts frames until their lengths add up to more than 1000 milliseconds, then keeps that count
 * for getFrameCount() and begins anew.
 */
#include "foundation/fps.h"

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/object/scene.h"
#include "engine/object/scene_object.h"

namespace morva {
namespace {

struct Count {
  int32 running = 0, last = 0;
  int32 milliseconds = 0;
};
Global<Count> frames;

const auto placedFPS = inScenes<FPS>("Initialize");

}  // namespace

int32 FPS::getFrameCount() { return frames->last; }

void FPS::onCreate() { object().setPersistent(); }

void FPS::onStep() {
  ++frames->running;
  frames->milliseconds += clock().frameMilliseconds();
  // The fields not named here go back to 0.
  if (frames->milliseconds > 1000) *frames = {.last = frames->running};
}

}  // namespace morva
