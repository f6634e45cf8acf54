// What the scripts tell everybody else.
#pragma once
#include <algorithm>
#include <map>

#include "engine/base/types.h"

namespace morva {

struct ScriptState {
  bool isRunning = false;
  int32 callType = 0;  // how the running one was started

  // What some skills have in stock
  int32 mOnesDouble = 0;  // clones
  int32 mMannaStock = 0;
  int32 mdeadlyPoisonBlade = 0;
  void SetOnesDouble(int32 clones) { mOnesDouble = std::max(0, clones); }

  /// Values that the server sets for scripts, by number.
  std::map<int32, int32> parameters;

  void atLogin() { *this = {}; }
};

}  // namespace morva
