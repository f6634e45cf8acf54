/*
 * Creates the UI's camera at the first get(), on a persistent object, and fits it to the screen at
 * that moment; a later change of size needs another fitScreen().
 */
#include "engine/ui/ui_camera.h"

#include "engine/app/application.h"
#include "engine/base/global.h"
#include "engine/object/scene_object.h"

namespace morva {
namespace {

constexpr float kFar = 10000;  // pixels in front of the screen, and behind it

Global<Ref<UICamera>> theCamera;

}  // namespace

UICamera::UICamera() {
  orthographic = true;
  layers = 1u << kUILayer;
  clear = Clear::Depth;
  order = 100;
  seesFog = false;
  nearest = 0, farthest = 2 * kFar;
}

UICamera& UICamera::get() {
  auto& camera = *theCamera;
  if (!camera) {
    auto& object = SceneObject::create("UICamera");
    object.setPersistent();
    camera = object.add<UICamera>();
    camera->fitScreen();
  }
  return *camera;
}

void UICamera::fitScreen() {
  const Vector2 screen = application().screenSize();
  // Half the height: 1920 by 1080 gives 540, seen from (960, 540), so the world's origin is the
  // lower left pixel.
  size = screen.y / 2;
  object().setPosition({screen.x / 2, screen.y / 2, -kFar});
}

}  // namespace morva
