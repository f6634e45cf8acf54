// What the server has to know of a script's run to repeat it: only then do its gifts last. The
// client notes each choice; once a command has a lasting effect the choices are sent, when the
// script ends, warps, or needs to know what only the server decides.
#pragma once
#include <deque>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// A choice, and behind which command it was made.
struct HistoryPiece {
  int32 adr = 0;
  uint8 choice = 0;
};

class History {
 public:
  /// Who is running now, which says what is noted.
  struct Run {
    int32 script = 0;  // its number in the field
    int32 callType = 0;
    bool isBackScript = false;  // it is never sent
  };
  Run run;

  /// A run begins.
  void clearHistory();
  /// The server has to repeat this run.
  void findServerCommand();
  /// Tells it, if it has to know.
  void sendServerProcess();
  /// Who comes to the same menu again has forgotten all choices since.
  void addHistory(int32 adr, int32 choice);

  // What the server has decided: in the order in which the commands ask for it
  void setServerValue(std::vector<int32> values);
  bool isServerValueExist() const { return !_values.empty(); }
  /// 0 when there is none.
  int32 getServerValue();
  void clearServerValue() { _values.clear(); }
  /// The server has answered since the last choice: it won't say more.
  bool hasServerSpoken = false;

 private:
  struct ScriptData {
    int32 area = 0;  // where the run began: the player may have left since
    std::vector<HistoryPiece> history;
    bool needServerProcess = false;
    bool isFirst = true;  // nothing of this run was sent yet

    void clearHistory() { history.clear(), needServerProcess = false; }
  };
  ScriptData& current() { return run.isBackScript ? _back : _normal; }

  ScriptData _normal, _back;
  std::deque<int32> _values;
};

}  // namespace morva
