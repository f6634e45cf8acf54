#include "gfx/display_rules.h"

#include "engine/base/global.h"

namespace morva {
namespace {
Global<D4DConfig> theConfig;
}

D4DConfig& d4dConfig() { return *theConfig; }

bool GetApplyFogState(RenderType type) {
  switch (type) {
    case RenderType::TARGET_RING:
      return false;
    case RenderType::OTHER_PLAYER_ADDPARTS:
    case RenderType::PLAYER_ADDPARTS:
    case RenderType::PLAYER_AFTERIMAGE:
    case RenderType::AMBIENT_EFFECT:
    case RenderType::ENV_EFFECT:
      return d4dConfig().forceApplyFog;
    default:
      return true;
  }
}

}  // namespace morva
