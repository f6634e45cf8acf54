/*
 * Looks up fog settings by area or by script operands, and changes the speed of a fog effect once
 * in each period.
 */
#include "presentation/script/fog.h"

#include <algorithm>

#include "engine/base/global.h"

namespace morva {
namespace {
Global<FogConfig> theFogConfig;
}

FogConfig& fogConfig() { return *theFogConfig; }

bool FogConfig::CheckAreaFogParams(int32 area, Distances& range, Tint& fog,
                                   Tint& background) const {
  // Areas share an entry by the hundred: 25537 looks for group 25500.
  auto found = std::ranges::find(areas, area / 100 * 100, &AreaFog::group);
  if (found == areas.end()) return false;
  if (found->changesRange) range = found->range;
  if (found->changesColor) fog = found->color;
  if (found->changesBackground) background = found->color;
  return true;
}

bool FogConfig::CheckScriptFogParams(const std::string& file, Operands& operands) const {
  // operands is both question and answer; without a match it is left alone.
  for (auto& entry : scripts)
    if (entry.file == file && entry.asked == operands) return operands = entry.given, true;
  return false;
}

void FogEffect::updateFog(int32 milliseconds) {
  accelerationTime += milliseconds;
  if (accelerationTime < accelerationPeriod) return;
  // What exceeds the period is dropped. The sign is kept in mind: speed -3 with acceleration 1
  // becomes -4.
  accelerationTime = 0;
  if (acceleration != 0) speed += speed > 0 ? acceleration : -acceleration;
}

}  // namespace morva
