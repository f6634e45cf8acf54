// What game masters try out with their relic glass.
#include "foundation/parse.h"
#include "net/requests/relic.h"
#include "ui/game_master_commands.h"

namespace morva {
namespace {

/// 0 is the job's own.
void chooseGlass(const GameMasterCommand::Words& words) {
  RequestRelicGlassType(int8(valueOf(words[1])));
}
const auto glassCommands = gameMasterCommands({{"/relictype", 2, kAnyWords, chooseGlass}});

}  // namespace
}  // namespace morva
