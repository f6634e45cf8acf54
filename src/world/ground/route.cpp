/*
 * Turns a start and a goal into a list of points to walk along. When find gets another RoutePlace,
 * it first copies it into flat arrays; then it searches these from the start and follows the links
 * back, which gives a route in goal-first order. Three passes move its points without adding or
 * dropping one: away from walls, into straight rows and columns, and back to cell middles where a
 * wall is still touched. The arrays outlive a search, and a round number tells old entries from
 * new ones.
 */
#include "world/ground/route.h"

#include <algorithm>
#include <cmath>

#include "engine/base/numbers.h"

namespace morva {
namespace {

// Neighbouring cells whose heights differ by this much or more aren't joined by a step.
constexpr float kHighestStep = 5;
constexpr int32 kNoWarp = -2, kEveryFloor = -1;
constexpr uint32 kNowhere = UINT32_MAX;

/// Straight and diagonal steps in turn.
constexpr struct {
  int32 x, z;
} kSteps[] = {
    {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1},
};

struct Cell {
  int32 x, z;
  explicit Cell(Vector2 at) : x(toWhole<int32>(at.x)), z(toWhole<int32>(at.y)) {}
  explicit Cell(RoutePoint at) : Cell(Vector2{at.x, at.z}) {}
  friend bool operator==(Cell, Cell) = default;
};

/// Whether one gets from point to point without touching a wall.
bool isFree(const Ground& ground, RoutePoint from, RoutePoint to) {
  constexpr float kLooks = 4, kWidth = .1f;  // looks a cell
  // Floors past the height maps come from platforms, so the ground isn't asked about them. A
  // change of floor isn't checked either.
  if (from.floor != to.floor || from.floor >= ground.getHeightMapSize()) return true;
  const Vector2 start{from.x, from.z}, way = Vector2{to.x, to.z} - start;
  // A way of 2.5 cells gets 10 looks and so 11 points, both ends among them. Two equal points give
  // 0 looks, where the max below prevents 0 / 0.
  const float looks = std::ceil(length(way) * kLooks);
  for (float i = 0; i <= looks; ++i) {
    const Vector2 at = start + way * (i / std::max(looks, 1.f));
    for (Vector2 side :
         {Vector2{-kWidth, -kWidth}, {-kWidth, kWidth}, {kWidth, -kWidth}, {kWidth, kWidth}})
      if (ground.getFloorHeight(at.x + side.x, at.y + side.y, from.floor) >= kHighestGround)
        return false;
  }
  return true;
}

/// Where a wall touches the way between two points, it goes by the middles of the cells.
void getLoose(const Ground& ground, Route& route, const Route& cells) {
  const auto middleOf = [](RoutePoint cell) {
    return RoutePoint{cell.x + .5f, cell.z + .5f, cell.floor};
  };
  for (size_t i = 1; i < route.size(); ++i) {
    if (isFree(ground, route[i - 1], route[i])) continue;
    // Moving point i - 1 also bends the way from i - 2, which was already looked at, so the loop
    // returns to it. A point that lies in its middle already causes no return, hence this comes to
    // an end.
    const bool changesWayThere = i > 1 && route[i - 1] != middleOf(cells[i - 1]);
    route[i - 1] = middleOf(cells[i - 1]);
    route[i] = middleOf(cells[i]);
    if (changesWayThere) i -= 2;
  }
}

}  // namespace

RouteFinder::Found RouteFinder::find(std::shared_ptr<const RoutePlace> place, Vector2 from,
                                     Vector2 to) {
  const Cell start(from), goal(to);
  if (start == goal) return {{}, RouteFailure::START_AND_GOAL_TOGETHER};
  // Compared by pointer, so another place with equal contents is taken in anew. It has to come
  // before isWall and nodeAt, which go by the size set here.
  if (place != _place) setPlace(std::move(place));
  const Ground& ground = _place->ground;

  int32 floor = 0;
  const auto suits = [&] {
    return std::ranges::none_of(_place->exclusions,
                                [&](const auto& one) { return one.refuses(to, floor); }) &&
           ground.getFloorHeight(to.x, to.y, floor) < kHighestGround;
  };
  while (floor < ground.getHeightMapSize() && !suits()) ++floor;
  if (floor == ground.getHeightMapSize() || isWall(goal.x, goal.z, floor))
    return {{}, RouteFailure::GOAL_CAN_NOT_ENTER};
  // nodeAt doesn't check its input: with _side 3, x = 4 would land in the border of the next row.
  // Whether the start is closed isn't asked, so one may set out from an excluded cell.
  if (start.x < 0 || start.z < 0 || start.x >= _side || start.z >= _side)
    return {{}, RouteFailure::CAN_NOT_REACH};

  const Node last =
      search(nodeAt(start.x, start.z, ground.currentFloor()), nodeAt(goal.x, goal.z, floor));
  if (last == kNowhere) return {{}, RouteFailure::CAN_NOT_REACH};
  // getLoose puts points back by index, so it needs the cells as they were before the passes moved
  // them.
  const Route cells = follow(last);
  Route route = cells;
  keepOffWalls(route);
  straighten(route);
  getLoose(ground, route, cells);
  std::ranges::reverse(route);
  return {std::move(route), RouteFailure::NONE};
}

bool RouteFinder::isWall(int32 x, int32 z, int32 floor) const {
  return x < 0 || z < 0 || x >= _side || z >= _side ||
         _heights[nodeAt(x, z, floor)] >= kHighestGround;
}

bool RouteFinder::isOpen(int32 x, int32 z, int32 floor) const {
  return !isWall(x, z, floor) && !_closed[nodeAt(x, z, floor)];
}

// The place

template <class Visit>
void RouteFinder::forEachCell(int32 x0, int32 z0, int32 x1, int32 z1, Visit visit) {
  // Both corners count. Rectangles may reach beyond the place; clipping them keeps the border as
  // addFloor made it.
  for (int32 z = std::max(z0, 0); z <= std::min(z1, _side - 1); ++z)
    for (int32 x = std::max(x0, 0); x <= std::min(x1, _side - 1); ++x) visit(x, z);
}

void RouteFinder::addFloor() {
  const size_t size = size_t(++_floors) * _floorSize;
  _heights.resize(size, 25.6f);
  _closed.resize(size, true);
  _warps.resize(size, kNoWarp);
}

void RouteFinder::setPlace(std::shared_ptr<const RoutePlace> place) {
  _place = std::move(place);
  const Ground& ground = _place->ground;
  _side = 0;
  for (const auto& floor : ground.getHeightMapList()) _side = std::max(_side, floor.getWidth());
  // One border cell on either side. With _side 3 the stride is 5 and a floor has 25 nodes, so cell
  // (0, 0) of floor 1 is node 25 + 5 + 1 = 31.
  _stride = Node(_side) + 2;
  _floorSize = _stride * _stride;
  _floors = 0;
  _heights.clear();
  _closed.clear();
  _warps.clear();

  for (int32 floor = 0; floor < ground.getHeightMapSize(); ++floor) {
    addFloor();
    forEachCell(0, 0, _side, _side, [&](int32 x, int32 z) {
      const Node node = nodeAt(x, z, floor);
      _heights[node] = ground.getFloorHeight(float(x), float(z), floor);
      _closed[node] = _heights[node] >= kHighestGround;
    });
    // Where two overlap, the first one counts.
    for (size_t i = _place->scripted.warps.size(); i-- > 0;) {
      const auto& warp = _place->scripted.warps[i];
      if (warp.floor < kEveryFloor || warp.floor >= ground.getHeightMapSize()) continue;
      forEachCell(warp.x, warp.z, warp.endX - 1, warp.endZ - 1, [&](int32 x, int32 z) {
        const Node node = nodeAt(x, z, floor);
        if (!_closed[node]) _warps[node] = warp.floor;
      });
    }
  }
  // Before the exclusions, which may name a platform's floor and must spare the cells where one
  // climbs.
  addPlatforms(_place->scripted.platforms);

  for (const auto& one : _place->exclusions) {
    if (one.floor < 0 || one.floor >= _floors) continue;
    // An exclusion at x = 10, z = 10 with width and depth 3 closes columns 10 to 12 but rows 10 to
    // 13. Cells with a warp stay open.
    forEachCell(one.x, one.z, one.x + one.width - 1, one.z + one.depth, [&](int32 x, int32 z) {
      const Node node = nodeAt(x, z, one.floor);
      if (_warps[node] == kNoWarp) _closed[node] = true;
    });
  }
  // search counts _round up before it starts, so 0 means not reached. _gone and _from need no
  // clearing, as they are read only for nodes opened in the current round.
  _seen.assign(_heights.size(), 0);
  _gone.resize(_heights.size());
  _from.resize(_heights.size());
  _round = 0;
}

void RouteFinder::addPlatforms(const std::vector<int32>& platforms) {
  constexpr size_t kHead = 5, kBox = 5;
  struct Box {
    int32 x0, z0, x1, z1;
  };
  std::vector<Box> climbs;
  for (size_t at = 0; at + kHead <= platforms.size();) {
    const int32* head = &platforms[at];
    const auto boxes = size_t(std::max(head[4], 0));
    at += kHead;
    // Dividing the rest, rather than multiplying the count, can't overflow however large the count
    // is.
    if (boxes > (platforms.size() - at) / kBox) break;  // cut short
    climbs.push_back({head[0], head[1], head[2], head[3]});
    // The boxes of one platform share a new floor. One without boxes adds just its climb.
    if (boxes) addFloor();
    for (size_t i = 0; i < boxes; ++i, at += kBox) {
      const int32* box = &platforms[at];
      const float height = float(box[4]) / 10;
      forEachCell(box[0], box[1], box[2], box[3], [&](int32 x, int32 z) {
        const Node node = nodeAt(x, z, _floors - 1);
        _heights[node] = height;
        if (height > 0 && height < kHighestGround) _closed[node] = false;
      });
    }
  }
  for (const auto& climb : climbs)
    for (int32 floor = 0; floor < _floors; ++floor)
      forEachCell(climb.x0, climb.z0, climb.x1, climb.z1, [&](int32 x, int32 z) {
        // Runs once all floors exist, since a climb joins every one of them. It takes floor 0's
        // height on each, so steps off it are measured from the same ground; a warp set earlier
        // stays.
        const Node node = nodeAt(x, z, floor);
        _closed[node] = false;
        if (_warps[node] == kNoWarp) _warps[node] = kEveryFloor;
        _heights[node] = _heights[nodeAt(x, z, 0)];
      });
}

// The search

/// The node beside the goal, to which the best way leads.
RouteFinder::Node RouteFinder::search(Node start, Node goal) {
  const int32 goalX = xOf(goal), goalZ = zOf(goal);
  // A diagonal step covers x and z at once, so from (2, 3) to (7, 5) 5 steps are left, not 7. One
  // step changes this by at most 1, which keeps scores within the range that RouteQueue's four
  // lists can tell apart.
  const auto left = [=](int32 x, int32 z) {
    return uint32(std::max(std::abs(x - goalX), std::abs(z - goalZ)));
  };
  const auto open = [&](Node node, int32 x, int32 z, Node from, uint32 gone) {
    // Marked when it is pushed, not when it is popped: a node may wait in the queue only once, as
    // RouteQueue has a single link for each cell.
    _seen[node] = _round;
    _from[node] = from;
    _gone[node] = gone;
    _open.push(node, gone + left(x, z), gone);
  };
  Node offsets[8];
  // Negative steps wrap around in the unsigned Node, and adding them to a node wraps back to the
  // right one.
  for (size_t i = 0; i < 8; ++i) offsets[i] = Node(kSteps[i].z) * _stride + Node(kSteps[i].x);

  ++_round;
  _open.begin(_heights.size(), left(xOf(start), zOf(start)));
  open(start, xOf(start), zOf(start), kNowhere, 0);
  for (Node at; (at = _open.pop()) != RouteQueue::kNone;) {
    const int32 x = xOf(at), z = zOf(at), own = floorOf(at), warp = _warps[at];
    const float height = _heights[at];
    const uint32 gone = _gone[at] + 1;

    // Steps from this cell to the eight around it on the given floor, which may be another one.
    // Heights are still compared with the cell one stands on. The border lets this go without
    // checks of the edges.
    const auto stepOnto = [&](int32 floor) {
      const Node below = nodeAt(x, z, floor);
      bool isLevel[8];
      for (size_t i = 0; i < 8; ++i) {
        const float there = _heights[below + offsets[i]];
        isLevel[i] = there < kHighestGround && std::abs(there - height) < kHighestStep;
      }
      for (size_t i = 0; i < 8; ++i) {
        const Node next = below + offsets[i];
        const bool isDiagonal = i % 2;
        if (!isLevel[i] || _seen[next] == _round || _closed[next]) continue;
        // In kSteps a diagonal stands between the two straight steps it is made of: {1, 1} between
        // {0, 1} and {1, 0}. Both must be level, so that no corner is cut; the % 8 leads from the
        // last entry to the first.
        if (isDiagonal && !(isLevel[i - 1] && isLevel[(i + 1) % 8])) continue;
        // The goal is noticed from its neighbour and never pushed, which is why the route ends
        // beside it.
        if (next == goal) return true;
        open(next, x + kSteps[i].x, z + kSteps[i].z, at, gone);
      }
      return false;
    };
    if (stepOnto(own)) return at;
    if (warp == kNoWarp) continue;
    for (int32 floor = 0; floor < _floors; ++floor)
      if (floor != own && (warp == kEveryFloor || warp == floor) && stepOnto(floor)) return at;
  }
  return kNowhere;
}

// The route, as yet from the goal's side

Route RouteFinder::follow(Node last) const {
  Route route;
  // The start was opened with kNowhere as its origin, which ends the loop. Coordinates are the
  // cell's lower corner, not its middle.
  for (Node node = last; node != kNowhere; node = _from[node])
    route.push_back({float(xOf(node)), float(zOf(node)), floorOf(node)});
  return route;
}

/// Half a cell away from each wall beside it, as long as that leads into no other one.
void RouteFinder::keepOffWalls(Route& route) const {
  for (auto& point : route)
    for (auto [x, z] : kSteps) {
      // Taken anew for each direction, as an earlier wall may have moved the point. A wall on the
      // lower x side takes x from 5 to 5.5.
      const Cell cell(point);
      if (!isWall(cell.x + x, cell.z + z, point.floor)) continue;
      const RoutePoint moved{point.x - 0.5f * float(x), point.z - 0.5f * float(z), point.floor};
      const Cell there(moved);
      if (isOpen(there.x, there.z, point.floor)) point = moved;
    }
}

bool RouteFinder::isClear(int32 x0, int32 z0, int32 x1, int32 z1, int32 floor) const {
  for (int32 z = z0; z <= z1; ++z)
    for (int32 x = x0; x <= x1; ++x)
      if (!isOpen(x, z, floor)) return false;
  return true;
}

/// Points between two of one column or one row move into it where the way is three cells wide.
void RouteFinder::straighten(Route& route) const {
  const size_t count = route.size();
  std::vector<size_t> floorEnds(count, count);  // the first point behind each one on another floor
  // Filled from the back: floors 0, 0, 1 give 2, 2, 3.
  for (size_t i = count; i-- > 1;)
    floorEnds[i - 1] = route[i - 1].floor == route[i].floor ? floorEnds[i] : i;
  // Diagonal steps cost as much as straight ones, so the search may return (0, 0), (1, 1), (0, 2)
  // where a straight column is just as short. Such bends are taken out here.
  for (size_t i = 0; i + 2 < count; ++i)
    for (size_t k = i + 2; k < count; ++k) {
      if (route[k].floor != route[i].floor) continue;
      // The way leaves the floor between the two and comes back, so the points between can't be
      // lined up.
      if (floorEnds[i] < k) break;
      // Asked before the column case sets i to k, after which it would hold by itself.
      const bool isRow = route[i].z == route[k].z;
      const Cell end(route[k]);
      if (route[i].x == route[k].x) {
        const Cell cell(route[i]);
        // From z = 2 to z = 6 this looks at rows 3 to 5 and the columns to both sides. Excluded
        // cells count as in the way too.
        if (!isClear(cell.x - 1, std::min(cell.z, end.z) + 1, cell.x + 1,
                     std::max(cell.z, end.z) - 1, route[i].floor))
          continue;
        for (size_t between = i + 1; between < k; ++between) route[between].x = route[i].x;
        i = k;
      }
      if (isRow) {
        const Cell cell(route[i]);
        if (!isClear(std::min(cell.x, end.x) + 1, cell.z - 1, std::max(cell.x, end.x) - 1,
                     cell.z + 1, route[i].floor))
          continue;
        for (size_t between = i + 1; between < k; ++between) route[between].z = route[i].z;
        i = k;
      }
    }
}

}  // namespace morva
