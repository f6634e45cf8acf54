// The stopwatch of events, below the message log. It belongs to the area in which it was started.
#pragma once
#include "engine/base/types.h"

namespace morva {

class ScriptTimer {
 public:
  /// Goes on from where it stands.
  void start(int32 area) { count(), _runs = true, _area = area; }
  void stop() { count(), _runs = false; }
  void set(int32 milliseconds);
  void show(bool isShown);
  /// Once a frame of the field.
  void pass(int32 area);

 private:
  void count();

  double _time = 0;     // milliseconds
  double _counted = 0;  // until when, in the clock's real time: it runs on where no frame counts it
  bool _runs = false, _isShown = false;
  int32 _area = -1;  // none
};

/// It runs on when the link is lost and found again.
ScriptTimer& scriptTimer();

}  // namespace morva
