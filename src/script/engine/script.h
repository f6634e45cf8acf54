// The field's scripts: the one that runs, and what outlives it. A step every 100 ms resumes the
// running one, or looks whether one begins.
#pragma once
#include <deque>
#include <optional>

#include "script/engine/field_scripts.h"
#include "script/engine/scale_animations.h"
#include "script/engine/script_run.h"

namespace morva {

/// It has all that belongs to the run in front, and puts another one there when that comes in
/// between.
class Script : public ScriptRun {
 public:
  Variables variables{*this};
  FieldScripts field;
  int32 fieldID = 0;  // whose scripts these are

  // ---- Starting: script_starts.cpp
  /// Reads the scripts of another field. All that the old ones have begun is over.
  void loadFieldDB(int32 newField);
  /// False when there is no such script. It runs with the next step, once `setRunning` says so.
  bool scriptStart(int32 number, int32 callType, int32 calledField);
  void executeServerRequest(int32 number, int32 area) { _requests.push_back({number, area}); }
  /// Runs one at once, in between. What it doesn't get done by then it never does.
  void executeScriptID(int32 number, int32 callType = CALL_NESTED);
  /// Lets a program add to bStatus(), from its beginning to its end. `position` is where the thing
  /// is worn that has it.
  void runBonus(ByteView program, int32 position);
  /// The field's first script goes on behind all others, a piece with each step.
  void SetBackScript(int32 value);
  struct Next {
    int32 type = 0, field = 0, script = 0;  // field 0: there is none
  } next;                                   // follows the running one, if that comes to its end

  /// The platforms that they will raise, as ScriptedWays has them: platforms.cpp
  std::vector<int32> getHMapBox() const;

  // ---- Running: run_states.cpp
  bool isRunning() const { return _isRunning; }
  void setRunning(bool running);
  /// One step.
  void step();
  /// Runs on, or looks whether what the script waits for has come. True when it is over.
  bool scriptMain();
  /// Runs code from `position` on until it has to wait.
  PHASE_SC runScript(ByteView code);
  /// Ends the run in front before its end, whoever wants that: what it has given is sent, and
  /// nothing is left of it.
  void cutOff();
  /// No page, list or menu of a script is left.
  void endDisplay();
  /// The skip button may act.
  bool checkScriptSkip() const;
  bool ScriptSkipEnable = true;  // operators can forbid it
  /// The player wants to speak to who stands there.
  void setSelected();
  int32 stepTime = 0;  // milliseconds towards the next step

  // ---- Who stands before the player
  struct Person {
    int32 panel = -1;  // -1 is nobody
    std::string name;  // on the plate
  } person;
  /// The place on the player's way where an event has begun, and whether it has moved the player.
  std::optional<Vector2> scCurrentPosition;
  bool isUpdatedWithSCCurrentPos = false;

  ScaleAnimations scales;

  /// That a script had the camera make last.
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
    bool isAtOnce() const { return script < 0; }
  };
  template <class Act>
  void putInFront(ScriptRun& other, const Act& act);
  bool isHeldByServer();
  bool takeRequest();
  bool mayTake(const Request& request) const;
  void turnBack();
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
    ScriptRun run;
  } _back;
  ScriptStage _ofField;   // what it began with, and what came in between: nobody takes it along
  bool _isOnWay = false;  // elsewhere
  std::optional<Vector2> _begunAt;  // where the running one found the player
  int32 _closedWay = -1;  // the panel from which no way has led, until the player leaves it
};

}  // namespace morva
