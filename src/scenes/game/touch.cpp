#include "scenes/game/touch.h"

#include "battle/monster_manager.h"
#include "battle/target_ring.h"
#include "battle/touch.h"
#include "battle/treasure.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/global.h"
#include "engine/draw/ray.h"
#include "foundation/layers.h"
#include "gfx/camera_manager.h"
#include "presentation/script/script_log.h"
#include "scenes/island/enter_island.h"
#include "script/engine/messages.h"
#include "script/engine/script_manager.h"
#include "ui/touch_values.h"
#include "ui/ui_surroundings.h"
#include "world/camera/morva_camera.h"
#include "world/camera/variable_resolution.h"
#include "world/event_bulletin_board.h"
#include "world/target.h"

namespace morva {
namespace {

struct Fingers {
  Ref<DragMoveValueFunction> drag;
  Ref<PinchValueFunctuion> pinch;
};
Global<Fingers> fingers;

/// Each kind of thing that can be touched takes its own, and says whether it did.
using Take = bool (*)(SceneObject& touched);

bool speakTo() { return isTouchedDown(ScriptManager::Instance()->script()); }

/// It stands for whom it is around.
bool takeRing(SceneObject& touched) {
  const auto ring = touched.findAbove<TargetRing>();
  if (!ring) return false;
  if (ring == personRing()) return speakTo(), true;
  const int32 id = target().id;
  if (const auto monster = chosenMonster()) touchEnemy(*monster);
  if (target().type == Target::VICINAGE) touchVicinage(id);
  if (target().type == Target::FAMILIAR) touchFamiliar(id);
  if (auto board = findAny<EventBulletinBoard>(); board && target().type == Target::EVENT_BOARD)
    board->Selected();
  return true;
}

bool takeMonster(SceneObject& touched) {
  const auto monster = touched.findAbove<Monster>();
  if (monster) touchEnemy(*monster);
  return bool(monster);
}

bool takeVicinage(SceneObject& touched) {
  const auto who = touched.findAbove<Vicinage>();
  if (!who) return false;
  who->IsSummonedMonster() ? touchFamiliar(who->uuid) : touchVicinage(who->uuid);
  return true;
}

bool takeTreasure(SceneObject& touched) {
  auto treasure = touched.findAbove<TreasureObj>();
  if (treasure) treasure->isTouched();
  return bool(treasure);
}

// In the order in which they are asked.
constexpr Take kTakers[] = {
    takeRing,
    takeMonster,
    takeVicinage,
    takeTreasure,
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
  isTouched(ScriptManager::Instance()->script());
  if (!hit) {
    target().unset();
    if (!personRing()->getVisible()) speakTo();
    return;
  }
  for (auto take : kTakers)
    if (take(*hit->object)) return;
}

void listenToFingers() {
  const auto place = findAny<Raycaster>();
  if (!place) return;
  place->OnTouchDown = touchField;
  place->OnTouchUp = [](Vector2 point) {
    const bool turnsCamera = fingers->drag && fingers->drag->IsDragging;
    if (!turnsCamera && !callIfSet(uiSurroundings().menuListShown)) touchIsland(point);
  };
  *fingers = {place->sibling<DragMoveValueFunction>(), place->sibling<PinchValueFunctuion>()};
}

void turnCamera() {
  constexpr float kPixels = 25;  // farther apart: a unit nearer with each second
  const auto& [drag, pinch] = *fingers;
  if (!drag || !pinch) return;
  const bool isStill = pinch->IsPinching || isHeldByScript();
  const Vector2 way = isStill ? Vector2{} : drag->DragValue();
  fieldCamera().SetRotXY(way.x, way.y);
  if (pinch->IsPinching) fieldCamera().Zoom(float(kFixedStep) * pinch->PinchValue() / kPixels);
}

}  // namespace morva
