#include "island/pet_care/pet_stage.h"

#include "foundation/ground_plane.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

void paintAir(Color color) {
  const auto part = [](float value) { return int32(std::lround(value * 255)); };
  if (auto area = AreaManager::Instance())
    area->look.setBackColor(part(color.r), part(color.g), part(color.b), part(color.a));
}

}  // namespace

PetStage::PetStage(Color air)
    : _air(AreaManager::Instance()->look.getBackColor()),
      _isFirst(!fieldCamera().GetScriptCameraFlg()) {
  paintAir(air);
  fieldCamera().useScriptCamera(true);
}

PetStage::~PetStage() {
  paintAir(_air);
  if (!_isFirst) return;
  fieldCamera().useScriptCamera(false);
  fieldCamera().cameraReset();
}

void PetStage::look(Vector3 at, float distance) {
  constexpr float kPitch = 45, kYaw = 152;
  const Vector3 center = kPlace + at;
  const Vector3 eye = center - wayOf(kYaw) * (distance * std::cos(radians(kPitch))) +
                      Vector3{0, distance * std::sin(radians(kPitch)), 0};
  fieldCamera().setScriptCamera(eye, eye, center, center, /*time=*/0, /*adjustPos=*/false);
}

}  // namespace morva
