/*
 * Swaps in a stage's back colour and the scripted camera when it is made, and puts both back when
 * it ends. The first stage saves the island's colour and the camera's script flag in a per-scene
 * record that all stages share; the destructor of the last one restores from it.
 */
#include "island/pet_care/pet_stage.h"

#include "foundation/ground_plane.h"
#include "foundation/lifetimes.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

struct Standing {
  std::vector<std::pair<const PetStage*, Color>> stages;  // with their air
  Color island;                                           // its air
  bool isScripted = false;                                // the camera was, before the first
};
PerScene<Standing> theStages;

void paintAir(Color color) {
  // A part of 0.5 gives 127.5, which is rounded away from zero to 128.
  const auto part = [](float value) { return int32(std::lround(value * 255)); };
  if (auto area = AreaManager::Instance())
    area->look.setBackColor(part(color.r), part(color.g), part(color.b), part(color.a));
}

}  // namespace

PetStage::PetStage(Color air) {
  if (theStages->stages.empty()) {
    theStages->island = AreaManager::Instance()->look.getBackColor();
    theStages->isScripted = fieldCamera().GetScriptCameraFlg();
  }
  theStages->stages.emplace_back(this, air);
  paintAir(air);
  fieldCamera().useScriptCamera(true);
}

PetStage::~PetStage() {
  auto* all = theStages.existing();
  if (!all) return;
  std::erase_if(all->stages, [this](const auto& one) { return one.first == this; });
  // If A and then B were made and A ends first, B's colour stays; the island's returns when B
  // ends.
  paintAir(all->stages.empty() ? all->island : all->stages.back().second);
  // A camera that was scripted before the first stage stays scripted.
  if (!all->stages.empty() || all->isScripted) return;
  fieldCamera().useScriptCamera(false);
  fieldCamera().cameraReset();
}

void PetStage::look(Vector3 at, float distance) {
  constexpr float kPitch = 45, kYaw = 152;
  const Vector3 center = kPlace + at;
  // The eye sits behind and above the centre: a distance of 10 gives factors of about 7.07 back
  // along the yaw and 7.07 up.
  const Vector3 eye = center - wayOf(kYaw) * (distance * std::cos(radians(kPitch))) +
                      Vector3{0, distance * std::sin(radians(kPitch)), 0};
  fieldCamera().setScriptCamera(eye, eye, center, center, /*time=*/0, /*adjustPos=*/false);
}

}  // namespace morva
