#include "gfx/display_rules.h"

#include "engine/draw/clearing_rule.h"
#include "engine/draw/material.h"
#include "foundation/lifetimes.h"

namespace morva {
namespace {
PerScene<D4DConfig> theConfig;

/// What stands around, and who; a foe in a sword's reach stays whole. All else is there to be seen:
/// treasures, and effects at the player above all.
float standsAround(const Material& material) {
  switch (GetRenderTypeFromRenderQueue(material.queue)) {
    case RenderType::MONSTER:
    case RenderType::SUMMONED_MONSTER:
      return 1.8f;
    case RenderType::FIELD_A:
    case RenderType::FIELD_B:
    case RenderType::FIELD_C:
    case RenderType::OTHER_PLAYER:
    case RenderType::OTHER_PLAYER_ADDPARTS:
    case RenderType::SCRIPT_OBJECT_OPAQUE:
    case RenderType::EVENT_BOARD:
    case RenderType::ISLAND_OBJECT:
    case RenderType::ISLAND_LIGHTING_OBJECT:
    case RenderType::ISLAND_DRAWLATER_OBJECT:
      return .4f;
    default:
      return 0;
  }
}
const bool isTold = (makesWay = standsAround, true);

}  // namespace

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
