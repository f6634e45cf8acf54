// The way on foot from one cell of a place to another.
#pragma once
#include <memory>
#include <vector>

#include "world/ground/ground.h"
#include "world/ground/route_queue.h"

namespace morva {

/// Where one goes next; y of the field plays no part.
struct RoutePoint {
  float x = 0, z = 0;
  int32 floor = 0;
  friend bool operator==(RoutePoint, RoutePoint) = default;
};
using Route = std::vector<RoutePoint>;

/// A rectangle of cells on which one gets to another floor. Its end cells don't belong to it.
struct RouteWarp {
  int32 x = 0, z = 0, endX = 0, endZ = 0;
  int32 floor = 0;
  bool operator==(const RouteWarp&) const = default;
};

/// Where nobody is led although one could walk there.
struct RouteExclusion {
  int32 floor = 0, x = 0, z = 0, width = 0, depth = 0;
  /// Of a goal. Unlike a way's, it may not lie on the right border either.
  bool refuses(Vector2 goal, int32 onFloor) const {
    return onFloor == floor && goal.x >= float(x) && goal.x <= float(x) + float(width) &&
           goal.y >= float(z) && goal.y <= float(z) + float(depth);
  }
};

/// The ways that scripts add to a place.
struct ScriptedWays {
  std::vector<RouteWarp> warps;
  /// Platforms one after another: a box x0, z0, x1, z1 where one climbs up, a number, and as many
  /// boxes with their heights in tenths. Both corners belong to a box.
  std::vector<int32> platforms;
  bool operator==(const ScriptedWays&) const = default;
};

/// All that a search knows of a place, as it was when somebody asked. Nothing changes it, so any
/// thread may read it.
struct RoutePlace {
  Ground ground;
  ScriptedWays scripted;
  std::vector<RouteExclusion> exclusions;
};

enum class RouteFailure { NONE, GOAL_CAN_NOT_ENTER, START_AND_GOAL_TOGETHER, CAN_NOT_REACH };

/// Keeps its arrays from one search to the next: one search at a time.
class RouteFinder {
 public:
  struct Found {
    Route route;  // begins where one stands and ends beside the goal; empty after a failure
    RouteFailure failure = RouteFailure::NONE;
  };
  Found find(std::shared_ptr<const RoutePlace> place, Vector2 from, Vector2 to);

 private:
  using Node = RouteQueue::Cell;
  void setPlace(std::shared_ptr<const RoutePlace> place);
  void addPlatforms(const std::vector<int32>& platforms);
  void addFloor();
  template <class Visit>
  void forEachCell(int32 x0, int32 z0, int32 x1, int32 z1, Visit visit);

  Node nodeAt(int32 x, int32 z, int32 floor) const {
    return Node(floor) * _floorSize + Node(z + 1) * _stride + Node(x + 1);
  }
  int32 floorOf(Node node) const { return int32(node / _floorSize); }
  int32 xOf(Node node) const { return int32(node % _stride) - 1; }
  int32 zOf(Node node) const { return int32(node % _floorSize / _stride) - 1; }
  bool isWall(int32 x, int32 z, int32 floor) const;
  bool isOpen(int32 x, int32 z, int32 floor) const;  // excluded places aren't either

  Node search(Node start, Node goal);
  Route follow(Node last) const;
  void keepOffWalls(Route& route) const;
  void straighten(Route& route) const;
  bool isClear(int32 x0, int32 z0, int32 x1, int32 z1, int32 floor) const;

  // The place. Each floor has a border of walls, so that no step leaves it.
  std::shared_ptr<const RoutePlace> _place;
  int32 _side = 0, _floors = 0;
  Node _stride = 0, _floorSize = 0;
  std::vector<float> _heights;
  std::vector<uint8> _closed;
  std::vector<int32> _warps;  // the floor that a cell leads to

  // The search
  uint32 _round = 0;
  std::vector<uint32> _seen;  // in which round a node was reached
  std::vector<uint32> _gone;  // steps from the start
  std::vector<Node> _from;
  RouteQueue _open;
};

}  // namespace morva
