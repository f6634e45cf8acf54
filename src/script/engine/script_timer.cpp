#include "script/engine/script_timer.h"

#include <algorithm>

#include "engine/base/global.h"
#include "foundation/localized_text.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

Global<ScriptTimer> theTimer;

}  // namespace

ScriptTimer& scriptTimer() { return *theTimer; }

void ScriptTimer::set(int32 milliseconds) {
  constexpr int32 kMost = 5'999'990;  // 99:59.99
  _time = std::clamp(milliseconds, 0, kMost);
}

void ScriptTimer::show(bool isShown) {
  _isShown = isShown;
  if (!isShown) textLog().scriptTimer.clear();
}

void ScriptTimer::pass(int32 milliseconds, int32 area) {
  if (_area > 0 && area != _area) show(false), *this = {};
  if (_runs) set(_time + milliseconds);
  if (_isShown)
    textLog().scriptTimer =
        getRString("script_timer_format", _time / 60000, _time / 1000 % 60, _time % 1000 / 10);
}

}  // namespace morva
