// What scripts and skills make of the field's fog.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "world/area/area_data.h"

namespace morva {

/// Other fog than an area's data or a script asks for.
struct FogConfig {
  struct AreaFog {
    int32 group;  // an area's number with 00 at its end
    bool changesRange = false, changesColor = false, changesBackground = false;
    int32 near = 0, far = 0;
    Color color;
  };
  using Operands = std::array<int32, 6>;
  struct ScriptFog {
    std::string file;  // sc_2500.bin
    Operands asked, given;
  };
  std::vector<AreaFog> areas;  // the first one of a group counts
  std::vector<ScriptFog> scripts;

  /// What the entry doesn't change stays. False when there is none.
  bool CheckAreaFogParams(int32 area, AreaAir& air) const;
  bool CheckScriptFogParams(const std::string& file, Operands& operands) const;
};
/// Empty, until somebody has a reason.
FogConfig& fogConfig();

/// The darkness that some skills bring upon the player: it closes in, and lifts.
struct FogEffect {
  bool isUsed = false;
  float speed = 0.1f;     // below 0 it lifts
  float startValue = -1;  // of 1000, once; -1 goes on from where it is
  float leastRate = 0.1f;
  float acceleration = 0;           // each period
  int32 accelerationPeriod = 1000;  // milliseconds

  void resetFog() { *this = {}; }
  /// Each frame, while it is used.
  void updateFog(int32 milliseconds);

  int32 accelerationTime = 0;
};
/// That of the player.
FogEffect& playerFog();

}  // namespace morva
