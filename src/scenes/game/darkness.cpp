/*
 * Moves a darkness between 0 and kFOG_TIME once a frame: up while the player is blind, along the
 * fog effect's own curve while one is used, else down, except during a warp. SetPlayerStatusFog
 * shows the value of the last frame before it counts on, so each change is seen one frame later.
 */
#include "scenes/game/darkness.h"

#include "battle/buff.h"
#include "engine/base/clock.h"
#include "foundation/lifetimes.h"
#include "gfx/display_rules.h"
#include "skills/rules/buffs.h"
#include "world/area/area_manager.h"
#include "world/area/fog.h"
#include "world/area/warp.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

constexpr double kFOG_TIME = 1000;  // milliseconds

// When the two differ, the field must be darkened anew.
struct Darkness {
  double now = 0, shown = 0;  // up to kFOG_TIME
};
PerScene<Darkness> darkness;

void show(float part, bool isBlind) {
  d4dConfig().forceApplyFog = isBlind;
  AreaManager::Instance()->look.darken(part, isBlind ? fieldCamera().getLocalDistance() : 0);
}

/// Slower the darker it is. At the end it turns back, and is over when it has lifted.
void closeIn(double& now, FogEffect& effect, int32 milliseconds) {
  constexpr double kBaseFPS = 30;
  effect.updateFog(milliseconds);
  // A start value of -1 means none; any other is taken once and cleared.
  if (effect.startValue != -1) now = std::exchange(effect.startValue, -1.f);
  // With now 500, leastRate 0.1, speed 10 and 30 milliseconds, rate is 0.6 and the step 3.6.
  const double rate = 1 - now / kFOG_TIME + effect.leastRate;
  const double step = rate * rate * effect.speed * (milliseconds / kBaseFPS);
  now += step;
  if (step >= 0 && now > kFOG_TIME)
    now = kFOG_TIME, effect.speed = -effect.speed;
  else if (step < 0 && now <= 0)
    now = 0, effect.isUsed = false;
}

}  // namespace

void SetPlayerStatusFog() {
  auto& [now, shown] = *darkness;
  auto& effect = playerFog();
  const bool isBlind = SkillManager::isAbnormalExist(Buff::ABNORMAL_DARK);
  // In full darkness the fog follows the camera.
  if (now != shown || (isBlind && now == kFOG_TIME)) show(float(now / kFOG_TIME), isBlind);
  shown = now;
  const int32 step = clock().frameMilliseconds();
  if (isBlind)
    now = std::min(now + step, kFOG_TIME);
  else if (effect.isUsed)
    closeIn(now, effect, step);
  else if (!isWarpExe())
    now = std::max(now - step, 0.);
}

}  // namespace morva
