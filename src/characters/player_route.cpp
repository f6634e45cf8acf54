// The player's character follows a route: to a point of the map, or after somebody.
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "world/area/area_manager.h"

namespace morva {

AutoMoveManager::World Player::routeWorld() {
  return {.whereIs = [](int32 uuid) -> std::optional<Vector2> {
            auto near = VicinageManager::Instance();
            const auto who = near ? near->getVicinage(uuid) : nullptr;
            if (!who) return {};
            return Vector2{who->m_position.x, who->m_position.z};
          },
          .bonusSpeed = [] { return 0.f; }};
}

bool Player::CheckCanAutoMove() const {
  constexpr float kLeast = 1e-10f;
  return dot(walk.touchInput, walk.touchInput) < kLeast && isAlive() && !_avatar->isAttackMotion();
}

Task<> Player::StartAutoMove() {
  auto area = AreaManager::Instance();
  if (!area) co_return;
  const Vector2 from{m_position.x, m_position.z};
  co_await _autoMove->runAutoMovePoint(from, area->getAutoMoveTargetPos());
}

void Player::UpdateAutoMove() {
  auto area = AreaManager::Instance();
  const bool isSearching = area && area->isSearchingRoute();
  if (_autoMove->getAutoMoveType() != AutoMoveManager::NONE) {
    if (!CheckCanAutoMove()) _autoMove->AutoMoveStop();
    _autoMove->Update();
    const auto next = _autoMove->getRoutePoint({m_position.x, m_position.z});
    if (next)
      walk.way = {next->x - m_position.x, next->z - m_position.z};
    else if (!isSearching && walk.touchInput == Vector2{})
      _autoMove->AutoMoveStop(), setMoveValue(0, 0);
  }
  if (isSearching && !_autoMove->isAutoChase()) setMoveValue(0, 0);
}

}  // namespace morva
