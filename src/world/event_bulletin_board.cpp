/*
 * Stands the board's model on the ground and lets it compete for the one shared target(). At each
 * step judgeTarget() compares the player's distance with the range and with the target shown now,
 * then claims the target or gives it up. Selected() opens the events page, and a map change
 * disposes of the board.
 */
#include "world/event_bulletin_board.h"

#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "state/servers.h"
#include "ui/web/open_page.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr float kRange = 5;  // from where one can read it

const auto removed = onMapChange(MapChange::REMOVE_EVENT_BOARD, [](AreaManager&) {
  if (auto board = findAny<EventBulletinBoard>()) board->Dispose();
});

float squared(Vector3 way) { return dot(way, way); }

void forget() {
  target().unset();
  target().name = "";
}

}  // namespace

void EventBulletinBoard::createObject(int32 x, int32 z, int32 yaw) {
  if (auto area = AreaManager::Instance()) SetParent(&area->fieldTree(), true);
  _model = &ModelFactory::Instantiate<Objectmbac>(&object());
  _model->initialize();
  _model->loadMbackBmpMtraZip("land/pack_20.zip", "pack_20/obj_301.mbac", "pack_20/obj_301.bmp", "",
                              &object());
  m_position = {float(x), surroundings().groundHeight(float(x), float(z)), float(z)};
  m_rotation = {0, float(yaw), 0};
}

void EventBulletinBoard::onStep() {
  // There is no model until createObject() has run; judgeTarget() claims nothing before that
  // either.
  if (_model) _model->update();
  update();
  judgeTarget(surroundings().player());
}

bool EventBulletinBoard::isTarget() const { return target().type == Target::EVENT_BOARD; }

bool EventBulletinBoard::judgeTarget(Vector3 player) {
  if (!_model) return false;
  if (!isTarget()) target().name = "";  // of whoever has been chosen since, others know it
  const float distance = squared(player - m_position);
  // Both sides are squares, which saves the root. At exactly 5 units 25 is compared with 25, and
  // the board is still in range.
  if (distance > kRange * kRange) {
    if (isTarget()) forget();
    return false;
  }
  // Once chosen, the board doesn't compare distances again, so it stays chosen until the player
  // leaves its range or something else takes the target.
  if (isTarget()) return true;
  // A shown target keeps its place only when it is strictly nearer; at equal distance the board
  // takes over.
  if (target().isShown && squared(player - target().position) < distance) return false;
  target().name = getRString("event_bulletin_board_name");
  target().choose(Target::EVENT_BOARD, 0);
  return true;
}

void EventBulletinBoard::Selected() {
  logInfo("* Selected EventBulletinBoard");
  WebViewUtil::OpenNewsAsync(OfficialURL() + "game_event", whileAlive());
}

void EventBulletinBoard::Dispose() {
  forget();
  if (_model) _model->Dispose();
  Object3D::Dispose();
}

}  // namespace morva
