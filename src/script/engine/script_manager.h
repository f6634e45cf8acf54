// Runs the field's scripts: every frame their moves go on, and every 100 ms the scripts themselves.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "script/engine/script.h"

namespace morva {

class NamePlate;

class ScriptManager : public Singleton<ScriptManager> {
 public:
  Script& script() { return *_script; }

  /// Once a frame.
  void run_script();
  void setPause(bool paused);
  bool isPause() const { return _isPaused; }

  /// What the server keeps of the character: character_flags.cpp
  void takeFlags();
  /// The script with which a field begins. `loadFieldDB` has read it.
  void FirstExe();
  /// After a warp or a change of the area: the whole way into the field. Places are in whole units.
  Task<> FirstExeScriptAsync(int32 area, float x, float z, CancelToken token);
  /// For game masters.
  void D_StartScript(int32 number);

  MEMBERS(ScriptManager, Singleton<ScriptManager>)

 protected:
  void onCreate() override;
  void onStart() override;
  void onDestroy() override;

 private:
  void showPerson();
  void showNames();
  void placePlayer();

  std::unique_ptr<Script> _script;
  bool _isPaused = false, _wasRunning = false;
  std::vector<std::shared_ptr<NamePlate>> _names;  // over the people of the field
  int32 _moveTime = 0, _scaleTime = 0;  // milliseconds towards the next step of what scripts move
};

}  // namespace morva
