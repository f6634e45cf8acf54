#include "world/camera_heading.h"

#include "foundation/camera_manager.h"

namespace morva {

Vector3 cameraHeading() {
  Ref<CameraManager> cameras;
  if (!CameraManager::TryGetInstance(cameras, true) || !cameras->GetMainCamera()) return {0, 0, 1};
  const Vector3 forward = cameras->GetMainCamera()->object().forward();
  return {-forward.x, forward.y, forward.z};
}

float cameraYaw() {
  const Vector3 heading = cameraHeading();
  return degrees(std::atan2(heading.x, heading.z));
}

}  // namespace morva
