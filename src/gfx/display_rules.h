// In which order everything that stands in the world is drawn, and what the fog reaches.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Each type owns a band of queues; lower ones are drawn first.
enum class RenderType : int32 {
  FIELD_A,
  OTHER_PLAYER,
  PLAYER,
  SCRIPT_OBJECT_OPAQUE,
  EVENT_BOARD,
  ISLAND_OBJECT,
  ISLAND_LIGHTING_OBJECT,
  MASCOT,
  MONSTER,
  SUMMONED_MONSTER,
  TARGET_RING,
  FIELD_B,
  TREASURE_OBJECT,
  EFFECT,
  SCRIPT_OBJECT_ALPHA,
  OTHER_PLAYER_ADDPARTS,
  PLAYER_ADDPARTS,
  PLAYER_AFTERIMAGE,
  ISLAND_DRAWLATER_OBJECT,
  FIELD_C,
  AMBIENT_EFFECT,
  ENV_EFFECT,
};

constexpr int32 GetRenderQueue(RenderType type, int32 offset = 0) {
  return 3000 + int32(type) * 1000 + offset;
}
constexpr RenderType GetRenderTypeFromRenderQueue(int32 queue) {
  return RenderType((queue - 3000) / 1000);
}
/// The same place in another type's band.
constexpr int32 ExchangeRenderType(int32 queue, RenderType type) {
  return queue - GetRenderQueue(GetRenderTypeFromRenderQueue(queue)) + GetRenderQueue(type);
}
/// Later after-images of a player are drawn before earlier ones.
constexpr int32 GetAfterImageRenderQueueOffset(int32 index) {
  return index < 0 ? 0 : 500 - 10 * index;
}

/// What the place that the player is in asks of all models.
struct D4DConfig {
  bool forceApplyFog = false;                     // the player is blinded
  bool forceDepthWriteOffForH3TField_BC = false;  // for what glows in a field's upper layers
};
D4DConfig& d4dConfig();

bool GetApplyFogState(RenderType type);

}  // namespace morva
