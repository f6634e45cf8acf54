// What a script has to ask the server, or to tell it.
#include "characters/player.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "net/requests/script.h"
#include "script/engine/interpreter.h"
#include "script/engine/script_timer.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/server_info.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

void send(Run& run) {
  run.script.history.findServerCommand();
  run.script.history.sendServerProcess();
  run.waitFor(PHASE_SC_NET_WAIT);
}
const auto sends = command<send>(301);

void noteNothingChosen(Run& run) { run.script.history.addHistory(run.code.place(), 0); }
const auto waits = command<noteNothingChosen>(322);

void forgetValues(Run& run) { run.script.history.clearServerValue(); }
const auto resets = command<forgetValues>(403);

void openFaith(Run& run, int32) {
  run.script.history.findServerCommand();
  run.script.history.sendServerProcess();
}
const auto faiths = command<openFaith>(408);

/// One of the client's own values: a flag, or a register.
void tellValue(Run& run, int32 number) {
  constexpr int32 kFlag = 8200;
  const auto& registers = customer().part<ScriptState>();
  if (number == kFlag)
    sendClientValToServer(number, run.value(kFlag));
  else if (registers.hasVal(number))
    sendClientValToServer(number, registers.GetScriptParam(number));
  else
    logWarning("there is no value {} to tell the server", number);
}
const auto tells = command<tellValue>(309);

template <const char* name, class... Operands>
std::optional<int32> askServer(Run& run, Operands...) {
  return run.serverValue(name);
}
constexpr char kRelic[] = "relicExpansion", kItemBox[] = "COM_GET_RANDOM_ITEMBOX",
               kFaithOpen[] = "getFaithOpen", kFaithLevel[] = "faithLevel",
               kFaithMost[] = "faithLevelMax";
const auto relics = command<askServer<kRelic>>(372);
const auto itemBoxes = command<askServer<kItemBox, int32, int32, std::string>>(394);
const auto faithOpen = command<askServer<kFaithOpen, int32>>(409);
const auto faithLevel = command<askServer<kFaithLevel, int32>>(410);
const auto faithMost = command<askServer<kFaithMost>>(411);

/// 0 asks for the points that the player has; others are spent.
void handleIslandPoints(Run& run, int32, int32 spent) {
  auto& points = customer().part<IslandState>().islandPoints;
  if (spent > 0) points -= spent;
  if (spent != 0) return;
  const auto value = run.serverValue("islandPoint");
  if (value) run.variables().setResult(points = *value);
}
const auto islandPoints = command<handleIslandPoints>(212, masked);

/// The guild's quest is taken, or the player reads what it has brought.
void handleGuildQuest(Run& run, int16 mode) {
  enum { TAKE = 1, REPORT = 2 };
  auto value = run.serverValue("guildQuest");
  if (!value) return;
  if (mode == REPORT) {
    if (*value > 0) textLog().say(MSG_INFO, "guildquset_prize", *value);
    value = run.script.history.getServerValue();
  }
  run.variables().setResult(*value);
  if (mode == TAKE && *value == 0) textLog().say(MSG_INFO, "guildquset_assign");
}
const auto guildQuests = command<handleGuildQuest>(391);

/// The server says how long it has run, and whether it does.
void setTimer(Run& run, int16 mode) {
  enum { SHOW, START, STOP, CLEAR, HIDE, SET };
  auto& timer = scriptTimer();
  if (mode == SHOW || mode == HIDE) return timer.show(mode == SHOW);
  const auto value = run.serverValue("COM_SCRIPT_TIMER");
  if (!value) return;
  run.variables().setResult(*value);
  if (*value < 0) return logWarning("the server has no time: {}", *value);
  const bool runs = mode == START || (mode == SET && *value & 1);
  if (runs) timer.start(AreaManager::Instance()->getAreaID());
  if (mode == STOP || mode == CLEAR || (mode == SET && !runs)) timer.stop();
  if (mode == CLEAR) timer.set(0);
  if (mode != SET) return;
  timer.set(*value >> 1);
  run.variables().setResult(*value >> 1);
}
const auto timers = command<setTimer>(383);

/// How the next journey goes is told when it is over.
int32 awaitPartyField(int32) {
  customer().part<ScriptState>().wantsPartyField = true;
  for (const char* key : {"script_partyfield", "script_please_wait"}) textLog().say(MSG_LOG, key);
  return 0;
}
const auto partyFields = command<awaitPartyField>(171);

/// Behind all others it goes by what the server has said of itself. The server hears of the
/// question even when it has answered.
void checkEvent(Run& run, int32 event, int32 whenHeld, int32 otherwise) {
  auto& history = run.script.history;
  if (history.isNested()) return run.branch(CheckIsServerEventIsHeld(event), whenHeld, otherwise);
  const auto value = run.serverValue("serverEvent");
  if (!value) return;
  run.branch(*value == 1, whenHeld, otherwise);
  history.findServerCommand();
  history.sendServerProcess();
}
const auto events = command<checkEvent>(344);

void checkRaidTime(Run& run, int32 whenOpen, int32 otherwise) {
  const auto value = run.serverValue("gettime");
  if (!value) return;
  run.variables().setResult(*value);
  run.branch(*value >= 1, whenOpen, otherwise);
}
const auto raidTimes = command<checkRaidTime>(379);

}  // namespace
}  // namespace morva
