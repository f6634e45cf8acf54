/*
 * Tells time as seconds since the process started and cuts it into frames of whole milliseconds.
 * Each beginFrame takes up what realTime has gained since the frames before it. Once stopped,
 * realTime and wallTime answer from stored values, which pass and setWallTime then move.
 */
#include "engine/base/clock.h"

#include <time.h>

#include <algorithm>
#include <cmath>

#include "engine/base/global.h"
#include "engine/base/numbers.h"

namespace morva {
namespace {

double secondsSinceBoot() {
#ifdef CLOCK_BOOTTIME
  constexpr auto kind = CLOCK_BOOTTIME;  // goes on while the phone sleeps
#else
  constexpr auto kind = CLOCK_MONOTONIC;
#endif
  timespec now{};
  clock_gettime(kind, &now);
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

const double processStart = secondsSinceBoot();
Global<Clock> theClock;

}  // namespace

Clock& clock() { return *theClock; }

double Clock::realTime() const { return _stopped ? _stoppedAt : secondsSinceBoot() - processStart; }

std::chrono::system_clock::time_point Clock::wallTime() const {
  return _stopped ? _stoppedWall : std::chrono::system_clock::now();
}

void Clock::beginFrame() {
  double now = realTime();
  // After 16.6 ms the frame counts 17 and _lastFrame runs 0.4 ms ahead, so the next difference is
  // that much shorter. Two frames within one millisecond still count 1 each.
  _frameMilliseconds = std::max(1, toWhole<int32>(std::round((now - _lastFrame) * 1000)));
  _lastFrame += _frameMilliseconds / 1000.0;  // what was rounded off belongs to the next frame
  _frameTime += _frameMilliseconds / 1000.0;
  ++_frame;
}

void Clock::stop() {
  if (_stopped) return;
  // Both times are read before _stopped is set, while they still come from the running clocks;
  // afterwards they would only give back the stored values.
  _stoppedAt = realTime();
  // Drops what has passed since the last frame, so that the next one is as long as pass makes it.
  _lastFrame = _stoppedAt;
  _stoppedWall = wallTime();
  _stopped = true;
}

void Clock::pass(double seconds) {
  _stoppedAt += seconds;
  _stoppedWall += std::chrono::duration_cast<std::chrono::system_clock::duration>(
      std::chrono::duration<double>(seconds));
}

void Clock::setWallTime(std::chrono::system_clock::time_point time) { _stoppedWall = time; }

}  // namespace morva
