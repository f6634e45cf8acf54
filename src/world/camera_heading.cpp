/*
 * Gives the main camera's direction with x negated, since the game's x runs against the scene's,
 * and looks along +z while there is no camera.
 */
#include "world/camera_heading.h"

#include "engine/object/existing.h"
#include "foundation/ground_plane.h"
#include "gfx/camera_manager.h"

namespace morva {

Vector3 cameraHeading() {
  auto cameras = existing<CameraManager>();
  if (!cameras || !cameras->GetMainCamera()) return {0, 0, 1};
  const Vector3 forward = cameras->GetMainCamera()->object().forward();
  return {-forward.x, forward.y, forward.z};
}

float cameraYaw() { return yawOf(cameraHeading()); }

}  // namespace morva
