// What the scripts tell everybody else, and what the server tells them.
#pragma once
#include <algorithm>
#include <array>
#include <map>
#include <vector>

#include "net/packets/script.h"

namespace morva {

struct ScriptState {
  bool isRunning = false;
  int32 callType = 0;  // how the running one was started

  bool wantsPartyField = false;  // the player reads how the next warp went
  int32 masterMaterials = 0;     // how often a game master gets what a recipe wants

  // What some skills have in stock
  int32 mOnesDouble = 0;  // clones
  int32 mMannaStock = 0;
  int32 mdeadlyPoisonBlade = 0;
  void SetOnesDouble(int32 clones) { mOnesDouble = std::max(0, clones); }

  /// Buffs of the scripts' own, by their numbers.
  struct OwnBuffs {
    struct Rule {
      int32 raises = 0;  // a Bonus; -1 runs a script in its place
      int32 value = 0;   // by how much, or which script
    };
    std::vector<Rule> rules;
    int32 area = 0;  // where those scripts run
  } buffs;

  /// What scripts have made of worn things' looks, for scripts alone: by uuid and property.
  std::map<std::pair<int32, int32>, int32> wornLooks;

  // The numbers that scripts reckon with
  std::array<int32, 1000> registers{};  // those from 2000 on
  size_t registerCount = 0;             // none where no scripts run
  bool hasSharedRegisters = false;      // VAL n is register n; else SVALs stand between the VALs
  bool hasVal(int32 n) const { return placeOfVal(n) < registerCount; }
  /// Register VAL n. One that doesn't exist is left out.
  void SetScriptParam(int32 n, int32 value) {
    if (auto place = placeOfVal(n); place < registerCount) registers[place] = value;
  }
  int32 GetScriptParam(int32 n) const {
    const auto place = placeOfVal(n);
    return place < registerCount ? registers[place] : 0;
  }

  // The server
  enum EventExe { EVENT_EXE_NONE, EVENT_EXE_WAIT, EVENT_EXE_SUCCESS, EVENT_EXE_FAIL };
  EventExe eventExe = EVENT_EXE_NONE;  // how the last run that it repeats went
  std::vector<int32> serverValues;     // its answer
  std::vector<FlagUnit> flags;         // the character's
  int16 flag(int16 id) const {         // 0 where there is none
    const auto found = std::ranges::find(flags, id, &FlagUnit::flagID);
    return found == flags.end() ? int16(0) : found->value;
  }
  void setFlag(int16 id, int16 value) {
    std::erase_if(flags, [=](const FlagUnit& one) { return one.flagID == id; });
    flags.push_back({id, value});
  }
  std::vector<EventExecuteRequestPacketRes> requests;  // scripts that it wants to run here

  void atLogin() { *this = {}; }

 private:
  /// VALs 0 to 39, SVALs 0 to 39, and from there on by turns.
  size_t placeOfVal(int32 n) const {
    return n < 40 || hasSharedRegisters ? size_t(n) : size_t(80 + 2 * (int64(n) - 40));
  }
};

}  // namespace morva
