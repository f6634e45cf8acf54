/*
 * Tells staff by the lowest bit of a script flag alone.
 */
#include "state/game_master.h"

#include "state/customer.h"
#include "state/script_state.h"

namespace morva {

bool isGameMaster() {
  return customer().part<ScriptState>().flag(FlagListPacket::FLAG_ADMINISTRATOR) & 1;
}

}  // namespace morva
