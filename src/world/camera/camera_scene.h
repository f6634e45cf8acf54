// What the field's camera heeds when it takes a step.
#pragma once
#include <optional>

#include "engine/math/vector.h"
#include "state/settings/feature_config.h"
#include "world/ground/ground.h"

namespace morva {

struct CameraScene {
  struct Player {
    Vector3 position;
    float yaw = 0;
    bool runsThroughWalls = false;  // transformed
  };
  std::optional<Player> player;
  bool looksAtThing = false;  // on an island, which stands in the player's place then

  // What keeps the player from turning the camera, as long as no script runs
  bool hasFastShot = false, hasLifeCharge = false;  // buffs
  bool isMoveAttacking = false;                     // with a skill that moves the player
  bool mayNotMove = false;                          // a skill, or the server, says so
  bool isScriptRunning = false;                     // or a warp

  const Ground* ground = nullptr;  // without one the camera neither turns nor moves
  bool isMapAside = false;         // the area draws its map half a cell aside
  const FeatureConfig* features = &featureConfig();

  /// As its owners say it is.
  static CameraScene now();
};

/// Each part has one owner, who says beside what it knows:
/// const auto told = tellsCamera([](CameraScene& scene) { scene.hasLifeCharge = ...; });
[[nodiscard]] bool tellsCamera(void (*tell)(CameraScene& scene));

}  // namespace morva
