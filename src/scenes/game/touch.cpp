#include "scenes/game/touch.h"

#include "characters/vicinage.h"
#include "engine/base/global.h"
#include "engine/draw/ray.h"
#include "foundation/camera_manager.h"
#include "foundation/layers.h"
#include "ui/touch_values.h"
#include "ui/ui_surroundings.h"
#include "world/camera/morva_camera.h"
#include "world/camera/variable_resolution.h"
#include "world/target.h"

namespace morva {
namespace {

Global<float> pinched;  // pixels since two fingers began

/// Each kind of thing that can be touched takes its own, and says whether it did.
using Take = bool (*)(SceneObject& touched);

/// A second tap is for the skill that is selected; without one it lets go.
bool takeVicinage(SceneObject& touched) {
  const auto who = touched.findAbove<Vicinage>();
  if (!who) return false;
  const auto kind = who->IsSummonedMonster() ? Target::FAMILIAR : Target::VICINAGE;
  const bool isAgain = target().isShown && target().type == kind && target().id == who->uuid;
  if (!isAgain)
    target().choose(kind, who->uuid);
  else if (kind == Target::VICINAGE)
    target().isShown = false;
  return true;
}

// In the order in which they are asked.
constexpr Take kTakers[] = {
    takeVicinage,
};

float scaleOfWorld() {
  const auto resolution = VariableResolution::Instance();
  return resolution ? float(resolution->ResolutionScale()) : 1;
}

}  // namespace

void touchField(Vector2 point) {
  constexpr float kReach = 50;
  if (callIfSet(uiSurroundings().menuListShown)) return;
  const Ray ray = CameraManager::Instance()->GetMainCamera()->ray(point * scaleOfWorld());
  const auto hit =
      firstHit(ray, kReach, GetLayerFlag(eLayer::Vicinage) | GetLayerFlag(eLayer::Monster));
  if (!hit) return target().unset();
  for (auto take : kTakers)
    if (take(*hit->object)) return;
}

void turnCamera() {
  constexpr float kNearer = .01f;  // units for a pixel
  if (auto drag = findAny<DragMoveValueFunction>()) {
    const auto pinch = drag->sibling<PinchValueFunctuion>();
    const bool isPinching = pinch && pinch->IsPinching;
    const Vector2 moved = isPinching ? Vector2{} : drag->DragValue();
    fieldCamera().SetRotXY(moved.x, moved.y);
    drag->ResetDraggingValue();
    const float apart = isPinching ? pinch->PinchValue() : 0;
    if (isPinching) fieldCamera().Zoom((apart - *pinched) * kNearer);
    *pinched = apart;
  }
}

}  // namespace morva
