/*
 * Looks up replacements for the fog that an area or a script asks for, and changes the speed of a
 * fog effect as time passes.
 */
#include "world/area/fog.h"

#include <algorithm>

#include "engine/base/global.h"
#include "foundation/lifetimes.h"

namespace morva {
namespace {
Global<FogConfig> theFogConfig;
PerScene<FogEffect> thePlayerFog;
}  // namespace

FogConfig& fogConfig() { return *theFogConfig; }
FogEffect& playerFog() { return *thePlayerFog; }

bool FogConfig::CheckAreaFogParams(int32 area, AreaAir& air) const {
  const auto found = std::ranges::find(areas, AreaData::group(area), &AreaFog::group);
  if (found == areas.end()) return false;
  // The colour's own alpha stays; only the rest comes from the entry.
  const auto tint = [&](Color& color) { color = found->color.withAlpha(color.a); };
  if (found->changesRange) air.fogNear = found->near, air.fogFar = found->far;
  if (found->changesColor) tint(air.fog);
  if (found->changesBackground) tint(air.back);
  return true;
}

bool FogConfig::CheckScriptFogParams(const std::string& file, Operands& operands) const {
  // The file and all six operands have to match, and then all six are replaced.
  for (auto& entry : scripts)
    if (entry.file == file && entry.asked == operands) return operands = entry.given, true;
  return false;
}

void FogEffect::updateFog(int32 milliseconds) {
  accelerationTime += milliseconds;
  if (accelerationTime < accelerationPeriod) return;
  // What is over is dropped: at a period of 1000, frames of 300 act at 1200 and start again from
  // 0.
  accelerationTime = 0;
  // The speed grows away from 0 in its own direction: with 0.05, 0.1 becomes 0.15 and -0.1 becomes
  // -0.15.
  if (acceleration != 0) speed += speed > 0 ? acceleration : -acceleration;
}

}  // namespace morva
