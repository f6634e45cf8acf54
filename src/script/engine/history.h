// What the server has to know of a script's run to repeat it: only then do its gifts last. The
// client notes each choice; once a command has a lasting effect the choices are sent, when the
// script ends, warps, or needs to know what only the server decides.
#pragma once
#include <vector>

#include "script/engine/phases.h"

namespace morva {

/// A choice, and behind which command it was made.
struct HistoryPiece {
  int32 adr = 0;
  uint8 choice = 0;
};

class History {
 public:
  /// How it was begun.
  struct Run {
    int32 script = 0;  // its number in the field
    int32 callType = 0;
    int32 field = 0;  // the player may have left it since
  };
  Run run;
  /// It is never sent.
  bool isNested() const { return run.callType == CALL_NESTED; }

  /// As if it had just begun.
  void clearHistory() { *this = History{run}; }
  /// The server has to repeat this run.
  void findServerCommand();
  /// Tells it, if it has to know.
  void sendServerProcess();
  /// The server repeats it piece by piece, and would lose its place over another one.
  bool isSentInPart() const { return !_isFirst; }
  /// Who comes to the same menu again has forgotten all choices since.
  void addHistory(int32 adr, int32 choice);

  // What the server has decided: in the order in which the commands ask for it
  void setServerValue(std::vector<int32> values) { _values = std::move(values); }
  bool isServerValueExist() const { return !_values.empty(); }
  /// 0 when there is none.
  int32 getServerValue();
  void clearServerValue() { _values.clear(); }
  /// The server has answered since the last choice: it won't say more.
  bool hasServerSpoken = false;

  History() = default;

 private:
  explicit History(Run how) : run(how) {}

  std::vector<HistoryPiece> _choices;
  bool _needsServer = false;
  bool _isFirst = true;  // nothing of this run was sent yet
  std::vector<int32> _values;
};

}  // namespace morva
