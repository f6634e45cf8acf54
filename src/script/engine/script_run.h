// One run of a script, from its beginning to its end, with all that is its own. Whoever comes in
// between is another one: this one finds everything as it was.
#pragma once
#include <string>
#include <vector>

#include "script/engine/history.h"
#include "script/engine/phases.h"
#include "script/engine/script_stage.h"
#include "script/engine/variables.h"
#include "script/ui/script_window.h"

namespace morva {

struct ScriptRun {
  /// The one that comes behind an old one takes over what stands on the stage, and its window.
  void begin(int32 place, const History::Run& how) {
    ScriptRun next;
    next.history.run = how;
    next.phase = PHASE_SC_EXE;
    next.position = place;
    next.stage = std::move(stage);
    next.window = std::move(window);
    *this = std::move(next);
  }

  History history;
  PHASE_SC phase = PHASE_SC_END;
  int32 position = 0;        // of its next command
  int32 commands = 0;        // run in this pass
  bool isInBetween = false;  // another one goes on behind it
  bool isFollowed = false;   // by Script::next
  SSF skip = SSF_NOT_SKIP;
  enum Key : int32 { KEY_SELECT = 0x10, KEY_S1 = 0x40, KEY_S2 = 0x80 };
  int32 keyPress = 0;
  int32 equipPosition = -1;  // where the thing is worn whose program this is

  /// How its pages turn, and its choices: messages.cpp
  struct Messages {
    int32 nextWait = 0;  // steps after which a page turns by itself; 0: the player turns it
    bool isTouchWait = false, isTouched = false;  // a touch anywhere turns it
    std::vector<int32> menuTargets;               // where the choices go on; 0 is behind the menu
  } messages;

  /// Of commands that call, and choose among cases: flow.cpp
  struct Flow {
    struct Argument {
      int32 number = 0;
      std::string text;
    };
    int32 afterCases = 0, afterCall = 0;
    std::vector<Argument> arguments;
    uint8 isText = 0;  // a bit for each argument
  } flow;

  ScriptStage stage;
  ScriptWindow window;         // in which it asks for more than the list can
  Variables::Answers answers;  // as long as another one runs
};

}  // namespace morva
