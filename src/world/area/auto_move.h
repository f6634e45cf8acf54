// Walks the player along a route: to a point of the map, or after somebody.
#pragma once
#include <functional>
#include <optional>

#include "engine/task/task.h"
#include "world/ground/route.h"

namespace morva {

/// The player owns one, and asks it in each frame where to walk.
class AutoMoveManager : public Kept {
 public:
  enum Type : int32 { NONE = 0, AUTO_MOVE_POINT = 1, AUTO_CHASE = 2 };

  struct World {
    /// Where another player is; none when that one isn't near.
    std::function<std::optional<Vector2>(int32 uuid)> whereIs;
    /// What items and skills add to the player's speed.
    std::function<float()> bonusSpeed;
  };
  explicit AutoMoveManager(World world) : _world(std::move(world)) {}

  Type getAutoMoveType() const { return _type; }
  bool isAutoMovePoint() const { return _type == AUTO_MOVE_POINT; }
  bool isAutoChase() const { return _type == AUTO_CHASE; }
  int32 getTargetUUID() const { return _target; }

  /// Both do nothing while a route is being searched. They are done once the player may walk, or
  /// there is no way: then the result says why.
  Task<RouteFailure> runAutoMovePoint(Vector2 from, Vector2 to);
  Task<RouteFailure> runAutoChase(Vector2 from, int32 uuid);
  void AutoMoveStop();

  /// Once a frame.
  void Update();
  /// Where to walk from `position`; none at the end, and then it has stopped, or waits to follow.
  std::optional<RoutePoint> getRoutePoint(Vector2 position);
  /// The player takes a step there, which lasts so many milliseconds. Who has to stand takes none.
  void countStep(int32 milliseconds) { _inVain += milliseconds; }
  /// Their steps lead no nearer: something is in the way that the search knew nothing of.
  bool isHeldUp() const { return _inVain >= 2000; }

  /// How near to a point is there. Who is fast would run past it else.
  void setErrorRange(float bonusSpeed) { _range = bonusSpeed / 350 * 1.1f + 0.4f; }

 private:
  Task<RouteFailure> begin(Type type, Vector2 from, Vector2 to);
  Task<> chaseOn();

  World _world;
  Type _type = NONE;
  Route _route;
  size_t _next = 0;
  int32 _target = -1;
  float _range = 0.4f;
  float _left = 0;      // to the next point, from the nearest place so far; 0 is none yet
  int32 _inVain = 0;    // milliseconds of steps since then
  int32 _time = 0;      // milliseconds since the chase was looked after
  uint32 _started = 0;  // grows with each start and stop: what a search finds later is too late
};

}  // namespace morva
