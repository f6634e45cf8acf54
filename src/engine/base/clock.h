// The one clock. Frame time moves by frames, real time by itself; a test moves both by hand.
#pragma once
#include <chrono>

#include "engine/base/types.h"

namespace morva {

class Clock {
 public:
  /// The length of this frame: whole milliseconds, at least 1.
  int32 frameMilliseconds() const { return _frameMilliseconds; }
  float frameSeconds() const { return float(_frameMilliseconds) / 1000; }
  /// Frames begun since the start.
  int64 frame() const { return _frame; }
  /// Seconds of all frames together. Stands still while a frame lasts.
  double frameTime() const { return _frameTime; }
  /// Seconds since the start, the phone's sleep counted.
  double realTime() const;
  std::chrono::system_clock::time_point wallTime() const;

  /// Begins a frame that is as long as the time since the last one.
  void beginFrame();
  /// The application was paused: what has passed since the last frame belongs to none.
  void leaveOutPause() { _lastFrame = realTime(); }

  /// From now on time passes only here: the next frame begins `seconds` later.
  void stop();
  void pass(double seconds);
  bool stopped() const { return _stopped; }
  void setWallTime(std::chrono::system_clock::time_point time);

 private:
  int32 _frameMilliseconds = 1;
  int64 _frame = 0;
  double _frameTime = 0;
  double _lastFrame = 0;  // real time that frames have taken up
  bool _stopped = false;
  double _stoppedAt = 0;
  std::chrono::system_clock::time_point _stoppedWall;
};

Clock& clock();

}  // namespace morva
