// The field's scripts: the one that runs, and what they keep. A step every 100 ms resumes the
// running one, or looks whether one begins.
#pragma once
#include <array>
#include <deque>
#include <optional>

#include "script/engine/field_scripts.h"
#include "script/engine/history.h"
#include "script/engine/phases.h"
#include "script/engine/scale_animations.h"
#include "script/engine/variables.h"
#include "script/ui/script_window.h"

namespace morva {

enum class RunSlot;

class Script {
 public:
  Variables variables{*this};
  History history;
  FieldScripts field;
  int32 fieldID = 0;  // whose scripts these are

  // ---- Starting: script_starts.cpp
  /// Reads the scripts of another field. What the old ones still had to tell the server is sent.
  void loadFieldDB(int32 newField);
  /// False when there is no such script. It runs with the next step, once `setRunning` says so.
  bool scriptStart(int32 number, int32 callType, int32 calledField);
  void executeServerRequest(int32 number, int32 area) { _requests.push_back({number, area}); }
  /// Runs one at once, within another one that may be waiting.
  void executeScriptID(int32 number);
  /// Lets a program add to bStatus(), from its beginning to its end. `equipPosition` is where the
  /// thing is worn that has it.
  void runBonus(ByteView program, int32 equipPosition);
  int32 beforeEquipPosition = -1;  // as long as such a one runs
  /// The field's first script goes on behind all others, a piece with each step.
  void SetBackScript(int32 value);
  struct Next {
    int32 type = 0, field = 0, script = 0;  // field 0: there is none
  } next;                                   // follows the running one

  /// The platforms that they will raise, as ScriptedWays has them: platforms.cpp
  std::vector<int32> getHMapBox() const;

  // ---- Running: run_states.cpp
  bool isRunning() const { return _isRunning; }
  void setRunning(bool running);
  /// One step.
  void step();
  /// Runs on, or looks whether what the script waits for has come. True when it is over.
  bool scriptMain();
  /// Runs code until it has to wait. `position` is where it begins, and then where it has stopped.
  PHASE_SC runScript(RunSlot slot, ByteView code, int32& position);
  /// No page, list or menu of a script is left.
  void endDisplay();
  /// The skip button may act.
  bool checkScriptSkip() const;
  PHASE_SC phase = PHASE_SC_EXE;
  int32 position = 0;  // of its next command
  SSF skip = SSF_NOT_SKIP;
  bool ScriptSkipEnable = true;  // operators can forbid it
  enum Key : int32 { KEY_SELECT = 0x10, KEY_S1 = 0x40, KEY_S2 = 0x80 };
  int32 keyPress = 0;
  /// The player wants to speak to who stands there.
  void setSelected();
  ScriptWindow window;  // in which it asks for more than the list can
  int32 stepTime = 0;   // milliseconds towards the next step

  // ---- Speaking: messages.cpp
  struct Messages {
    int32 nextWait = 0;  // steps after which a page turns by itself; 0: the player turns it
    bool isTouchWait = false, isTouched = false;  // a touch anywhere turns it
    std::vector<int32> menuTargets;               // where the choices go on; 0 is behind the menu
  } messages;

  // ---- Commands that call, and choose among cases: flow.cpp
  struct Flow {
    std::array<int32, 2> breaks{}, returns{};  // by run slot
    std::array<int32, 8> numbers{};
    std::array<std::string, 8> texts;
    uint8 isText = 0;  // a bit for each argument
  } flow;

  // ---- Who stands before the player
  struct Person {
    int32 panel = -1;  // -1 is nobody
    std::string name;  // on the plate
  } person;
  /// The place on the player's way where an event has begun, and whether it has moved the player.
  std::optional<Vector2> scCurrentPosition;
  bool isUpdatedWithSCCurrentPos = false;

  ScaleAnimations scales;

  /// That it had the camera make last.
  struct CameraMove {
    int32 time = 0;       // tenths of a second
    bool isStill = true;  // it ends where it began
  } cameraMove;

  /// Before a script takes the player elsewhere: it has begun there, and what lies behind on the
  /// way counts no more.
  void placeOnWay();
  /// Stops the player, for a menu.
  void SetPlayerDefaultAnimationAndMovement();

  // ---- After a warp
  int32 nWarpMRotY = 0, nWarpCRotY = 180;  // how player and camera turn, in degrees

 private:
  struct Request {
    int32 script, area;
  };
  struct Saved;
  void stopDisplay();
  bool isHeldByServer();
  bool takeRequest();
  void walkPath();
  bool beginAt(Vector2 point, bool isLast, int32& handled);
  int32 findPanel(int32 x, int32 y) const;
  void forgetPerson();
  void backScriptWork();
  void skipOn();

  bool _isRunning = false;
  bool _isRefused = false;  // the server didn't believe what the player has done
  int32 _held = 0;          // steps since the server was asked to repeat a run
  std::deque<Request> _requests;
  struct BackScript {
    bool isOn = false, beginsAnew = true;
    int32 position = 0;
  } _back;
  int32 _commands = 0;  // run in this pass
};

}  // namespace morva
