// What a script has to ask the server, or to tell it.
#include "characters/player.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "net/requests/script.h"
#include "presentation/overlay/text_log.h"
#include "script/engine/interpreter.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

void send(Run& run) {
  run.script.history.findServerCommand();
  run.script.history.sendServerProcess();
  run.wait = PHASE_SC_NET_WAIT;
}
const auto sends = command<send>(301);

void noteNothingChosen(Run& run) { run.script.history.addHistory(run.code.position(), 0); }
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
  auto& registers = customer().part<ScriptState>();
  if (number == kFlag)
    sendClientValToServer(number, run.value(kFlag));
  else if (number >= 0 && number < featureConfig().maxScriptValAndSVal)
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

void checkRaidTime(Run& run, int32 whenOpen, int32 otherwise) {
  const auto value = run.serverValue("gettime");
  if (!value) return;
  run.variables().setResult(*value);
  run.branch(*value >= 1, whenOpen, otherwise);
}
const auto raidTimes = command<checkRaidTime>(379);

}  // namespace
}  // namespace morva
