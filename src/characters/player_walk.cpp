// Where the player's character goes: by the stick, by itself, or as a script wants it.
#include "characters/player.h"
#include "characters/walk.h"
#include "engine/base/clock.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr float kUnitsPerMillisecond = .00765625f;
constexpr int32 kLongestFrame = 100;  // what is longer isn't made up for
constexpr float kArrived = .5f;
constexpr int32 kKeepSet = -1, kStand = 0, kWalk = 1;

float yawOf(Vector2 way) { return degrees(std::atan2(way.x, way.y)) + 360; }

}  // namespace

void Player::InputMove(float x, float y) {
  if (surroundings().isWarping()) x = y = 0;
  setMoveValue(x, y);
}

void Player::setMoveValue(float x, float y) {
  walk.touchInput = {x, y};
  if (walk.isScripted) return;
  if (surroundings().isScriptRunning()) x = y = 0;
  if (x != 0 || y != 0) walk.goal.reset();
  walk.way = fieldCamera().GetForword2() * y + fieldCamera().GetRight2() * x;
}

void Player::setMoveForcedStop() {
  onForcedStop();
  setMoveValue(0, 0);
}

void Player::Move() {
  if (walk.isScripted || _avatar->IsEmotionMtra() || _avatar->m_animIndex <= kWalk) {
    if (walk.goal) approach();
  } else {
    setMoveValue(0, 0);
    walk.goal.reset();
    return;
  }
  if (IsMove())
    go();
  else
    stand();
}

void Player::approach() {
  const Vector2 at{m_position.x, m_position.z};
  if (length(*walk.goal - at) < kArrived) {
    if (walk.isScripted && surroundings().groundHeight(walk.goal->x, walk.goal->y) < kWallHeight)
      m_position.x = walk.goal->x, m_position.z = walk.goal->y;
    walk.isScripted = false;
    walk.goal = {m_position.x, m_position.z};
  }
  walk.way = *walk.goal - Vector2{m_position.x, m_position.z};
}

void Player::stand() {
  walk.isScripted = false;
  walk.goal.reset();
  const float height = surroundings().groundHeight(m_position.x, m_position.z);
  if (height < kWallHeight || featureConfig().isHmapCheckPos != 1)
    m_position.y = (m_position.y + height) / 2;
  if (_avatar->m_animIndex == kWalk && !_avatar->IsEmotionMtra()) setMtraAnime(kKeepSet, kStand);
}

void Player::go() {
  m_rotation.y = yawOf(walk.way);
  float step = float(std::min(clock().frameMilliseconds(), kLongestFrame)) * kUnitsPerMillisecond;
  if (!surroundings().isWarping() && !surroundings().isScriptRunning()) step *= walk.gmSpeed;
  const Vector2 way = walk.way * (step / length(walk.way));
  playerDivideMove(m_position.x + way.x, m_position.z + way.y);
  setMtraAnime(kKeepSet, kWalk);
}

void Player::playerDivideMove(float x, float z) {
  const bool isOwnWay = !walk.isScripted && !surroundings().isScriptRunning();
  m_position = divideMove(m_position, {x, z},
                          {.isFly = walk.isFly, .passed = isOwnWay ? &walk.passed : nullptr});
}

void Player::moveWarp(Vector3 place) {
  playerDivideMove(place.x, place.z);
  m_position = RoundDownVector3(m_position);
  UpdatePositionWithHeight(m_position.x, m_position.z);
}

void Player::UpdatePositionWithHeight(float x, float z) {
  m_position = {x, surroundings().groundHeight(x, z), z};
}

void Player::setScriptMove(float x, float z) {
  walk.goal = {x, z};
  walk.isScripted = true;
}

void Player::SkipScriptMove() {
  if (!walk.isScripted) return;
  const Vector2 way = *walk.goal - Vector2{m_position.x, m_position.z};
  if (way != Vector2{}) m_rotation.y = yawOf(way);
  UpdatePositionWithHeight(walk.goal->x, walk.goal->y);
  reSetScriptMove();
}

void Player::reSetScriptMove() {
  if (!walk.isScripted) return;
  walk.isScripted = false;
  walk.goal.reset();
  setMoveValue(0, 0);
}

void Player::setNewMap() {
  if (auto area = AreaManager::Instance()) {
    const Vector2 start = area->getStartPoint();
    UpdatePositionWithHeight(start.x, start.y);
    m_rotation.y = area->getStartRotation();
  }
  walk.goal.reset();
  walk.passed.clear();
  if (_autoMove->isAutoMovePoint()) _autoMove->AutoMoveStop();
  setMoveValue(0, 0);
}

}  // namespace morva
