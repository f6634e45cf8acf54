/*
 * Points the main camera at one of three fixed places, at once or in a quarter-second glide. Both
 * go through lookFrom, which also sets the field of view.
 */
#include "scenes/select/select_camera.h"

#include "engine/tween/tween.h"
#include "gfx/camera_manager.h"

namespace morva::SelectCamera {
namespace {

struct Place {
  Vector3 eye;
  float lookHeight, lookDepth;
};
constexpr Place kRow{{0, 2.5f, 7}, .5f, 7};
constexpr Place kBody{{-1.5f, 2.5f, 7}, .5f, 7};
constexpr Place kHead{{-.5f, 2.1f, 2.5f}, 2.1f, 2.5f};

void lookFrom(Vector3 eye, const Place& place) {
  auto camera = CameraManager::Instance()->GetMainCamera();
  camera->fieldOfView = 30;
  // The target has the eye's x, so the view never turns sideways: kBody looks from x -1.5 at
  // (-1.5, 0.5, -7).
  camera->lookAt(eye, {eye.x, place.lookHeight, -place.lookDepth});
}

}  // namespace

void atRow() { lookFrom(kRow.eye, kRow); }
void atBody() { lookFrom(kBody.eye, kBody); }
void atHead() { lookFrom(kHead.eye, kHead); }

void glideToRow() {
  auto& camera = CameraManager::Instance()->GetMainCamera()->object();
  const Vector3 from = camera.position();
  // The start is captured once, since each step moves the camera that it was read from.
  tween(.25f, [from](float part) { lookFrom(lerp(from, kRow.eye, part), kRow); })
      .curve(Curve::OutQuart)
      .of(camera);
}

}  // namespace morva::SelectCamera
