// The player as one of the staff.
#pragma once
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {

inline void becomeGameMaster() {
  customer().part<ScriptState>().setFlag(FlagListPacket::FLAG_ADMINISTRATOR, 1);
}

}  // namespace morva
