/*
 * Keeps a stopwatch for scripts and writes its time to the message log. No tick drives it: count()
 * adds the clock time since its last call, so start, stop and set call it before they change
 * anything, and pass calls it before it shows the time.
 */
#include "script/engine/script_timer.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

constexpr double kMost = 5'999'990;  // 99:59.99

PerLogin<ScriptTimer> theTimer;

void steer(const GameMasterCommand::Words& words) {
  enum { SHOW, START, STOP, CLEAR, HIDE, SET };
  auto& timer = scriptTimer();
  const int32 order = valueOf(words[1]);
  if (order == SHOW || order == HIDE) timer.show(order == SHOW);
  if (order == START) timer.start(AreaManager::Instance()->getAreaID());
  if (order == STOP) timer.stop();
  if (order == CLEAR) timer.set(0);
  if (order == SET && words.size() > 2) timer.set(valueOf(words[2]));
}
const auto steering = gameMasterCommands({{"/sctimer", 2, kAnyWords, steer}});

}  // namespace

ScriptTimer& scriptTimer() { return *theTimer; }

void ScriptTimer::count() {
  // The mark moves on even while the timer stands, so the time it stood is not added later.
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
  // show(false) comes first because it clears the text in the log, which a reset of the fields
  // would leave there. The count() below then sets the mark while nothing runs, so the jump from 0
  // adds no time.
  if (_area > 0 && area != _area) show(false), *this = {};
  count();
  // 83456 is shown from the parts 1, 23 and 45.
  const auto time = int32(_time);
  if (_isShown)
    textLog().scriptTimer =
        getRString("script_timer_format", time / 60000, time / 1000 % 60, time % 1000 / 10);
}

}  // namespace morva
