#include "scenes/game/touch.h"

#include "battle/monster_manager.h"
#include "battle/target_ring.h"
#include "battle/touch.h"
#include "battle/treasure.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "presentation/script/script_log.h"
#include "scenes/island/enter_island.h"
#include "script/engine/messages.h"
#include "script/engine/script_manager.h"
#include "ui/log/text_log.h"
#include "ui/touch_values.h"
#include "ui/ui_surroundings.h"
#include "world/camera/morva_camera.h"
#include "world/event_bulletin_board.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

struct Fingers {
  Ref<DragMoveValueFunction> drag;
  Ref<PinchValueFunctuion> pinch;
  // Of the one that went down last:
  FieldSight sight;        // what it means, though everybody walks on until it is lifted
  bool turnsPage = false;  // then it means nobody behind the page
};
PerScene<Fingers> fingers;

/// Each kind of thing that can be touched takes its own, and says whether it did.
using Take = bool (*)(SceneObject& touched);

bool speakTo() { return isTouchedDown(ScriptManager::Instance()->script()); }

/// Who stands too far away to be heard is walked up to.
void address(int32 panel) {
  auto& script = ScriptManager::Instance()->script();
  const auto& person = script.field.panels[size_t(panel)];
  const Vector3 at = surroundings().player();
  // While the server is still busy with the last talk, nobody is known to stand there.
  if (!script.isRunning() && script.field.findPanel(int32(at.x), int32(at.z)) == panel)
    script.person = {panel, std::string(person.person())};
  if (script.person.panel == panel) return void(speakTo());
  constexpr float kTalk = .5f;  // routes end a little before their goal
  if (auto player = Player::Instance())
    player->walkUpTo({person.ring.x, person.ring.z}, kTalk, std::string(person.person()));
}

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

}  // namespace

bool touchField(const FieldSight& sight) {
  if (callIfSet(uiSurroundings().menuListShown)) return true;
  if (size_t(sight.person) < ScriptManager::Instance()->script().field.panels.size()) {
    target().unset();
    address(sight.person);
    return true;
  }
  auto hit = sight.first;
  if (hit && (!hit->object || !hit->object->activeInTree())) hit.reset();  // gone since
  if (!hit) {
    target().unset();
    return !personRing()->getVisible() && speakTo();
  }
  return std::ranges::any_of(kTakers, [&](Take take) { return take(*hit->object); });
}

void listenToFingers() {
  const auto place = findAny<Raycaster>();
  if (!place) return;
  place->OnTouchDown = [](Vector2 point) {
    fingers->sight = sightAt(point);
    fingers->turnsPage = !callIfSet(uiSurroundings().menuListShown) &&
                         isTouched(ScriptManager::Instance()->script());
  };
  place->OnTap = [](Vector2 point) {
    if (!fingers->turnsPage && !touchField(fingers->sight)) touchIsland(point, fingers->sight.ray);
  };
  *fingers = {place->sibling<DragMoveValueFunction>(), place->sibling<PinchValueFunctuion>()};
}

void turnCamera() {
  constexpr float kPixels = 25;  // farther apart: a unit nearer with each second
  const auto& [drag, pinch, sight, turnsPage] = *fingers;
  if (!drag || !pinch) return;
  const bool isStill = pinch->IsPinching || isHeldByScript();
  const Vector2 way = isStill ? Vector2{} : drag->DragValue();
  fieldCamera().SetRotXY(way.x, way.y);
  if (pinch->IsPinching) fieldCamera().Zoom(float(kFixedStep) * pinch->PinchValue() / kPixels);
}

}  // namespace morva
