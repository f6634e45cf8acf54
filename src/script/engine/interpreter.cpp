/*
 * Runs a script from its saved position until a command makes it wait, then saves the position and
 * the commands spent for the next call. Each command starts the one behind it, so control comes
 * back here only when the run stops or a command throws. A command has to enter the table through
 * add() before a script uses it, or its number ends the script. Values of the server are taken
 * from History, or asked for with a pause.
 */
#include "script/engine/interpreter.h"

#include <stdexcept>

#include "engine/base/log.h"
#include "state/game_master.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

/// A script that loops without ever waiting would hold the game up. One that fails takes as long as
/// many that don't.
constexpr int32 kMostCommands = 1'000'000, kFailure = 1000;

void report(const Run& run, const std::exception& error) {
  logError("command {} of script {} failed: {}", run.opcode, run.script.history.run.script,
           error.what());
}

/// What fails is reported, and the next command follows: by then all operands have been read. Who
/// wants to read beyond the code's end has no next one.
bool attempt(Run& run, const auto& step) {
  try {
    step();
    return true;
  } catch (const CodeError& error) {
    report(run, error);
    run.breakOff();
  } catch (const std::exception& error) {
    report(run, error);
  }
  return false;
}

}  // namespace

namespace detail {

void endRun(Run& run, const Command&, size_t) { run.end(); }

bool add(int32 opcode, const Command& command) {
  constexpr int32 kFirst = 10;
  // Numbers below 10 are refused, and so is a place whose act is no longer endRun; at() throws
  // from 421 on.
  auto& place = commands.at(size_t(opcode));
  if (opcode < kFirst || place.act != endRun)
    throw std::logic_error(fmt::format("two commands have the number {}", opcode));
  place = command;
  return true;
}

void Command::resolve(const Run& run, int32 mask, std::initializer_list<int32*> values) const {
  size_t index = 0;
  for (int32* value : values) {
    if (!value) continue;
    // Only operands that can name variables take up a bit: with a number, a text and a number,
    // mask 2 means the second number.
    const size_t i = index++;
    switch (rule) {
      case Values:
        break;
      case ByMask:
        if (mask >> i & 1) *value = run.value(*value);
        break;
      case ByNumber:
        // With base 100 and the default order, command 102 takes its second operand from a
        // variable.
        if (i < numbered.order.size() && numbered.order[i] >= 0 &&
            (run.opcode - numbered.base) >> numbered.order[i] & 1)
          *value = run.value(*value);
        break;
      case BySign:
        if (*value <= -limit) *value = run.value(-*value);
        break;
      case BySize:
        if (*value > limit) *value = run.value(*value);
        break;
    }
  }
}

}  // namespace detail

void Run::end() {
  script.keyPress = 0;
  if (!script.isInBetween) script.endDisplay();
  waitFor(PHASE_SC_END);
}

void Run::breakOff() {
  script.stage.clear();
  end();
}

std::optional<int32> Run::serverValue(const char* name) {
  auto& history = script.history;
  if (history.isServerValueExist()) return history.getServerValue();
  history.findServerCommand();
  history.sendServerProcess();
  if (history.isNested()) {
    if (isGameMaster())
      textLog().SetLog(MSG_ERROR,
                       fmt::format("[クライアント]このスクリプトコマンドはバックスクリプトでは使え"
                                   "ません。[{}]",
                                   name));
    return std::nullopt;
  }
  // Back to the command's own beginning, so that its operands are read again when it acts with the
  // answer.
  jump(start);
  waitFor(PHASE_SC_NET_WAIT);
  return std::nullopt;
}

PHASE_SC Script::runScript(ByteView code) {
  Run run{*this, CodeReader(code), kMostCommands - commands};
  attempt(run, [&] { run.jump(position); });
  const auto runOn = [&] {
    const auto first = run.next();
    first.command.act(run, first.command, first.place);
    // Without a wait, act comes back only when patience has run out.
    if (run.wait != PHASE_SC_EXE) return;
    logError("script {} runs on without an end", history.run.script);
    // One that is skipped may still stop for the player
    if (std::exchange(skip, SSF_FALSE) != SSF_TRUE) run.breakOff();
  };
  while (!attempt(run, runOn)) run.patience -= kFailure;
  // Starting from 0, five commands of which the last one waits leave 999,995 in spared and, after
  // the stopping step, -1 in patience: 6 are counted.
  commands = kMostCommands - run.patience - run.spared;
  position = run.code.place();
  if (run.refreshesDrawing) AreaManager::Instance()->UpdateRenderQueues();
  if (run.wait == PHASE_SC_WARP || run.wait == PHASE_SC_END) history.sendServerProcess();
  return run.wait;
}

}  // namespace morva
