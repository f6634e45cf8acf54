#include "script/engine/script_timer.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

constexpr double kMost = 5'999'990;  // 99:59.99

PerLogin<ScriptTimer> theTimer;

}  // namespace

ScriptTimer& scriptTimer() { return *theTimer; }

void ScriptTimer::count() {
  const double now = clock().realTime(), passed = now - std::exchange(_counted, now);
  if (_runs) _time = std::min(_time + passed * 1000, kMost);
}

void ScriptTimer::set(int32 milliseconds) {
  count();
  _time = std::clamp<double>(milliseconds, 0, kMost);
}

void ScriptTimer::show(bool isShown) {
  _isShown = isShown;
  if (!isShown) textLog().scriptTimer.clear();
}

void ScriptTimer::pass(int32 area) {
  if (_area > 0 && area != _area) show(false), *this = {};
  count();
  const auto time = int32(_time);
  if (_isShown)
    textLog().scriptTimer =
        getRString("script_timer_format", time / 60000, time / 1000 % 60, time % 1000 / 10);
}

}  // namespace morva
