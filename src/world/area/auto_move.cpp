/*
 * Keeps a route and the index of the point that the player walks to next. Both run methods clear
 * what was there and have begin search, which sets the route and its type once the search is done.
 * getRoutePoint then hands out one point at a time, while Update lengthens the route of a chase at
 * its end. AutoMoveStop may come in the middle of a search, so each search compares _started
 * before and after its wait.
 */
#include "world/area/auto_move.h"

#include "engine/base/clock.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

bool isSearching() {
  auto area = AreaManager::Instance();
  return area && area->isSearchingRoute();
}

// Each axis is compared alone, so this is a square: with a range of 0.4 an offset of 0.3 on both
// counts as near, though the distance is about 0.42.
bool isNear(Vector2 a, Vector2 b, float range) {
  return std::abs(a.x - b.x) <= range && std::abs(a.y - b.y) <= range;
}
Vector2 placeOf(RoutePoint point) { return {point.x, point.z}; }

}  // namespace

void AutoMoveManager::AutoMoveStop() {
  _type = NONE;
  _route.clear();
  _next = 0;
  _left = 0;
  _inVain = 0;
  _time = 0;
  ++_started;
}

Task<RouteFailure> AutoMoveManager::begin(Type type, Vector2 from, Vector2 to) {
  constexpr size_t kLongest = 999;
  auto area = AreaManager::Instance();
  if (!area) co_return RouteFailure::CAN_NOT_REACH;
  setErrorRange(_world.bonusSpeed());
  const uint32 start = _started;
  auto [route, failure] = co_await area->findRoute(from, to);
  // A chase needs at least one point, since chaseOn leads on from the route's end and gives up on
  // an empty one.
  if (type == AUTO_CHASE && failure == RouteFailure::START_AND_GOAL_TOGETHER)  // until they go on
    route = {{from.x, from.y, area->ground.currentFloor()}}, failure = RouteFailure::NONE;
  if (start != _started || route.empty()) co_return failure;
  if (type == AUTO_MOVE_POINT && route.size() > kLongest) co_return RouteFailure::NONE;
  _route = std::move(route);
  _type = type;
  co_return failure;
}

Task<RouteFailure> AutoMoveManager::runAutoMovePoint(Vector2 from, Vector2 to) {
  if (isSearching()) co_return RouteFailure::NONE;
  AutoMoveStop();
  co_return co_await begin(AUTO_MOVE_POINT, from, to);
}

Task<RouteFailure> AutoMoveManager::runAutoChase(Vector2 from, int32 uuid) {
  if (isSearching()) co_return RouteFailure::NONE;
  AutoMoveStop();
  const auto target = _world.whereIs(uuid);
  _target = target ? uuid : -1;
  if (!target) co_return RouteFailure::CAN_NOT_REACH;
  co_return co_await begin(AUTO_CHASE, from, *target);
}

void AutoMoveManager::Update() {
  constexpr int32 kInterval = 1000;
  // Time stands still during a search, so a slow one doesn't call for the next.
  if (!isSearching()) _time += clock().frameMilliseconds();
  if (_time < kInterval) return;
  setErrorRange(_world.bonusSpeed());
  if (isAutoChase()) chaseOn();
}

/// Leads on from the route's end when the other one has left it.
Task<> AutoMoveManager::chaseOn() {
  constexpr float kLeft = 2;
  _time = 0;
  auto area = AreaManager::Instance();
  if (!area || _target == -1 || isSearching() || _route.empty()) co_return;
  const auto target = _world.whereIs(_target);
  // The rest of the route is still walked; at its end getRoutePoint stops, as there is nobody left
  // to wait for.
  if (!target) {
    _target = -1;
    co_return;
  }
  const Vector2 end = placeOf(_route.back());
  if (isNear(*target, end, kLeft)) co_return;
  const uint32 start = _started;
  const auto found = co_await area->findRoute(end, *target);
  if (start != _started || found.route.empty()) co_return;
  // The search began at the old end, so its first point is there already. Adding behind the end
  // leaves _next valid.
  _route.insert(_route.end(), found.route.begin() + 1, found.route.end());
}

std::optional<RoutePoint> AutoMoveManager::getRoutePoint(Vector2 position) {
  constexpr float kNearer = .5f;  // who is pressed against something creeps on all the same
  if (_next < _route.size() && isNear(placeOf(_route[_next]), position, _range)) ++_next, _left = 0;
  if (_next < _route.size()) {
    const float left = length(placeOf(_route[_next]) - position);
    // Less than half a cell nearer doesn't count: from 5 on, 4.6 leaves _inVain growing, and 4.4
    // sets it back to 0.
    if (_left == 0 || left < _left - kNearer) _left = left, _inVain = 0;
    return _route[_next];
  }
  // A chaser who has caught up keeps the route, because stopping would clear the end that chaseOn
  // needs.
  const bool waits = isAutoChase() && _target != -1 && _world.whereIs(_target);
  if (_type != NONE && !waits) AutoMoveStop();  // before the first route there is nothing to stop
  return {};
}

}  // namespace morva
