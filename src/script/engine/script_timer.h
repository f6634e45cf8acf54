// The stopwatch of events, below the message log. It belongs to the area in which it was started.
#pragma once
#include "engine/base/types.h"

namespace morva {

class ScriptTimer {
 public:
  /// Goes on from where it stands.
  void start(int32 area) { _runs = true, _area = area; }
  void stop() { _runs = false; }
  void set(int32 milliseconds);
  void show(bool isShown);
  /// Once a frame: time goes by.
  void pass(int32 milliseconds, int32 area);

 private:
  int32 _time = 0;  // milliseconds
  bool _runs = false, _isShown = false;
  int32 _area = -1;  // none
};

/// It runs on when the link is lost and found again.
ScriptTimer& scriptTimer();

}  // namespace morva
