#include "engine/app/frame.h"

#include <chrono>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/input/window_events.h"
#include "engine/object/world.h"
#include "engine/sound/sound_device.h"
#include "engine/task/scheduler.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointer.h"

namespace morva {
namespace {

constexpr auto kLongestArrival = std::chrono::seconds(10);
constexpr int kLooksAFrame = 200;  // while others are at work; about 20 ms

Global<CallbackList<>> theArrivals, theEnds;

/// Lets what came from outside in, and the tasks that waited for it go on.
void takeIn() {
  takeWindowEvents();
  input().beginFrame();
  deliverMessages();
  try {
    arrivals()();
  } catch (...) {
    logException(std::current_exception(), "while news came in");
  }
  scheduler().update();
}

/// Waits until nothing is on its way any more. What has arrived gets a frame at once. While others
/// are at work there are few, so that hardly any of the game's time passes however long they take;
/// without any, they might wait for what only a frame notices.
void settle() {
  scheduler().awaitWorkers();
  auto patience = std::chrono::steady_clock::now() + kLongestArrival;
  for (int looks = 1; Underway::any(); ++looks) {
    if (std::chrono::steady_clock::now() > patience) {
      logWarning("something is still on its way after 10 s; the clock goes on without it");
      return;
    }
    std::this_thread::sleep_for(std::chrono::microseconds(50));
    if (!Underway::ours() && looks % kLooksAFrame) continue;
    runFrame();
    scheduler().awaitWorkers();
  }
}

}  // namespace

CallbackList<>& arrivals() { return *theArrivals; }
CallbackList<>& frameEnds() { return *theEnds; }

void runFrame() {
  clock().beginFrame();
  takeIn();
  handlePointers();
  world().start();
  world().fixedSteps();
  world().steps();
  advanceTweens(clock().frameSeconds());
  world().lateSteps();
  if (auto* sounds = existingSoundDevice()) sounds->pass(clock().frameSeconds());
  updateCanvases();
  drawCameras();
  device().present();
  world().endFrame();
  scheduler().endFrame();
  frameEnds()();
}

void stepFrame(double seconds) {
  settle();
  clock().pass(seconds);
  runFrame();
}

}  // namespace morva
