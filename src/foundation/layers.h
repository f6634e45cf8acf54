// The layers that cameras, projectors and picking rays tell apart.
#pragma once
#include "engine/base/types.h"

namespace morva {

enum class eLayer : int32 {
  Default,
  TranparentFX,
  IgnoreRaycast,
  Water = 4,
  UI,
  Player,
  Monster,
  Field,
  FieldObject,
  Vicinage,
  Effect,
  Preview  // figures in menus, which the world doesn't see
};

constexpr uint32 GetLayerFlag(eLayer layer) { return 1u << (int32(layer) % 32); }

/// Tells the engine the names of the game's scenes and layers. Before anything is loaded.
void nameScenesAndLayers();

}  // namespace morva
