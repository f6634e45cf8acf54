#include "scenes/game/touch.h"

#include "characters/vicinage.h"
#include "engine/base/global.h"
#include "engine/draw/ray.h"
#include "foundation/camera_manager.h"
#include "foundation/layers.h"
#include "script/engine/messages.h"
#include "script/engine/script_manager.h"
#include "ui/touch_values.h"
#include "ui/ui_surroundings.h"
#include "world/camera/morva_camera.h"
#include "world/camera/variable_resolution.h"
#include "world/target.h"

namespace morva {
namespace {

struct Fingers {
  Ref<DragMoveValueFunction> drag;
  Ref<PinchValueFunctuion> pinch;
  float pinched = 0;  // pixels since two fingers began
};
Global<Fingers> fingers;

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
  auto& script = ScriptManager::Instance()->script();
  isTouched(script);
  if (!hit) {
    target().unset();
    isTouchedDown(script);
    return;
  }
  for (auto take : kTakers)
    if (take(*hit->object)) return;
}

void listenToFingers() {
  const auto place = findAny<Raycaster>();
  if (!place) return;
  place->OnTouchDown = touchField;
  *fingers = {place->sibling<DragMoveValueFunction>(), place->sibling<PinchValueFunctuion>()};
}

void turnCamera() {
  constexpr float kNearer = .01f;  // units for a pixel
  auto& [drag, pinch, pinched] = *fingers;
  if (!drag || !pinch) return;
  const Vector2 moved = pinch->IsPinching ? Vector2{} : drag->DragValue();
  fieldCamera().SetRotXY(moved.x, moved.y);
  drag->ResetDraggingValue();
  const float apart = pinch->PinchValue();
  if (pinch->IsPinching) fieldCamera().Zoom((apart - pinched) * kNearer);
  pinched = apart;
}

}  // namespace morva
