// What developers see over the field: the scripts' values, and reports of battles.
#pragma once
#include <span>

#include "presentation/developer/balance_log.h"
#include "presentation/developer/battle_recorder.h"

namespace morva {

class DebugDraw {
 public:
  static constexpr const char* DEBUG_DRAW_BALANCE_DATA_KEY = "DebugDrawBalanceDataKey";

  /// At the field's set-up: whether battles are recorded is a stored preference.
  void Initialize();
  bool GetSaveBalanceCheckData() const;
  void SetSaveBalanceCheckData(bool records);

  /// None unless battles are recorded: if (auto* battle = debugDraw().recorder()) ...
  BattleRecorder* recorder() { return _records ? &_recorder : nullptr; }
  BalanceLog& balance() { return _balance; }

  /// Each frame of a game master.
  void Draw(std::span<const int32> scriptValues);
  void SwitchDrawScriptVal() { _showsScriptValues = !_showsScriptValues; }

 private:
  bool _records = false, _showsScriptValues = false;
  BattleRecorder _recorder;
  BalanceLog _balance;
};
DebugDraw& debugDraw();

/// "VAL 3 =  12", one a line.
std::string scriptValueLines(std::span<const int32> values);

}  // namespace morva
