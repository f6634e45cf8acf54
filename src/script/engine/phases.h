// What a script waits for.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// The numbers are those of the game's scripts.
enum PHASE_SC : int32 {
  PHASE_SC_EXE = 0,    // nothing: it runs
  PHASE_SC_NEXT = 1,   // a page is to be turned
  PHASE_SC_CLOSE = 2,  // and the window closed
  PHASE_SC_MENU = 3,   // a choice
  PHASE_SC_STORE = 4,
  PHASE_SC_WARP = 5,
  PHASE_SC_HEAL = 6,
  PHASE_SC_INPUT = 7,
  PHASE_SC_END = 8,     // the script is over
  PHASE_SC_SELECT = 9,  // a choice, with which the window closes
  PHASE_SC_BOSS = 10,
  PHASE_SC_SHOP = 11,
  PHASE_SC_NETWORK1 = 12,
  PHASE_SC_GETCT = 13,  // a number
  PHASE_SC_FORTUNE = 14,
  PHASE_SC_NET_WAIT = 15,  // the server's values
  PHASE_SC_MES_DEF = 16,
  PHASE_SC_SELECT_WARP = 17,
  PHASE_SC_DAILYRAID = 18,
  PHASE_SC_DEF_MENU = 19,
};

/// Whether the player lets a script run on without looking at it.
enum SSF : uint8 {
  SSF_FALSE = 0,
  SSF_TRUE = 1,       // it does
  SSF_NOT_SKIP = 2,   // may not until the script has stopped for the player
  SSF_SKIP_LOCK = 3,  // may not
  SSF_FADE_LOCK = 4,  // may not while the screen fades
  SSF_NET_WAIT = 5,   // does, once the server has answered
};

/// How a script was begun.
enum ScriptCall : int32 {
  CALL_TOUCH = 0,  // the player spoke to somebody, or another script named it
  CALL_AREA = 1,   // the player walked into its place
  CALL_SERVER = 2,
  CALL_WARP = 3,
  CALL_ENTRY = 4,    // with the field
  CALL_NESTED = 5,   // within another one, or behind all others: it has no window
  CALL_MASTER = 11,  // by a game master
};

}  // namespace morva
