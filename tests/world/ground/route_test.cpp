/*
 * Looks for ways over small maps drawn as text and checks the route or the reason why there is
 * none. Each search gets a place that holds the ground, excluded zones and what scripts add, such
 * as warps between floors and platforms. Routes are made of cells and stop one short of the goal.
 * The last test walks along the routes through random woods, because a way that looks free on the
 * map can still catch somebody on a corner.
 */
#include "world/ground/route.h"

#include <random>

#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// '#' is a wall, a digit half the height.
HeightMap floorOf(std::vector<std::string> rows) {
  // The first row sets the width, so there must be at least one and all must be equally long. A 3
  // becomes 255 - 60 = 195, which is 6.1 high.
  GroundCells cells{int32(rows[0].size()), int32(rows.size()), {}};
  for (const auto& row : rows)
    for (char cell : row) cells.values.push_back(cell == '#' ? 0 : uint8(255 - 20 * (cell - '0')));
  return HeightMap(std::move(cells));
}

using Rows = std::vector<std::string>;
const Rows kPlain(9, "000000000");

RouteFinder::Found find(RoutePlace place, Vector2 from, Vector2 to) {
  return RouteFinder().find(std::make_shared<RoutePlace>(std::move(place)), from, to);
}
RouteFinder::Found find(const Rows& rows, Vector2 from, Vector2 to) {
  return find({.ground = Ground({floorOf(rows)})}, from, to);
}

TEST(RouteFinder, endsACellBeforeTheGoal) {
  EXPECT_EQ(find(kPlain, {4.5f, 2.5f}, {4.5f, 5.5f}).route, Route({{4, 2}, {4, 3}, {4, 4}}));
  // The goal is a diagonal neighbour, so the cell one stands in is the whole route.
  EXPECT_EQ(find(kPlain, {4.5f, 4.5f}, {5.5f, 5.5f}).route, Route({{4, 4}}));
}

TEST(RouteFinder, tellsWhyThereIsNoWay) {
  // Places far outside must fail like any other and never reach a cell. Steps differ by digits:
  // from 0 to 6 the ground rises by 12, which is too steep, while two rises of 6 can be walked.
  const struct {
    const char* what;
    Rows rows;
    Vector2 from, to;
    RouteFailure failure;
  } kCases[] = {
      {"there already", kPlain, {2.2f, 5.9f}, {2.8f, 5.1f}, RouteFailure::START_AND_GOAL_TOGETHER},
      {"a wall",
       {"0000", "0000", "00##", "00##"},
       {1, 1},
       {3, 3},
       RouteFailure::GOAL_CAN_NOT_ENTER},
      {"outside", kPlain, {1, 1}, {-7, 1e9f}, RouteFailure::GOAL_CAN_NOT_ENTER},
      {"from outside", kPlain, {1e9f, -7}, {1, 1}, RouteFailure::CAN_NOT_REACH},
      {"a closed room",
       {"0000000", "0000000", "0######", "0#00000", "0#00000", "0#00000"},
       {0, 0},
       {4, 5},
       RouteFailure::CAN_NOT_REACH},
      {"steps of 6",
       {"0006666", "0006666", "0006666", "0006666"},
       {1, 1},
       {5, 1},
       RouteFailure::CAN_NOT_REACH},
      {"steps of 3",
       {"0003366", "0003366", "0003366", "0003366"},
       {1, 1},
       {6, 1},
       RouteFailure::NONE},
      {"no ground at all", {""}, {1, 1}, {5, 5}, RouteFailure::GOAL_CAN_NOT_ENTER},
  };
  for (const auto& [what, rows, from, to, failure] : kCases) {
    auto found = find(rows, from, to);
    EXPECT_EQ(found.failure, failure) << what;
    // A route is empty exactly when there is a failure.
    EXPECT_EQ(found.route.empty(), failure != RouteFailure::NONE) << what;
  }
}

/// A bridge at height 20 over a river of walls; one gets onto it at both ends.
struct Bridge {
  // The walls fill x 4 and 5. The deck covers x 2 to 7 and z 3 to 5, so it overlaps both banks.
  RoutePlace place{.ground = Ground({floorOf(Rows(9, "0000##0000")), deck()})};

  static HeightMap deck() {
    HeightMap deck(GroundCells{6, 3, Bytes(18, 245)});
    deck.setMapOffset({2, 3});
    return deck;
  }
  Route cross() const { return find(place, {0.5f, 4.5f}, {9.5f, 4.5f}).route; }
};

TEST(RouteFinder, changesFloorsWhereOneCan) {
  Bridge river;
  EXPECT_TRUE(river.cross().empty());
  // Each warp is a rectangle and the floor it leads to: up on the near bank, down on the far one.
  // Floor 7 doesn't exist and must do no harm, though its rectangle covers nearly everything.
  river.place.scripted.warps = {
      {2, 3, 4, 6, 1},
      {7, 3, 8, 6, 0},
      {0, 0, 9, 9, 7},
  };
  auto route = river.cross();
  ASSERT_FALSE(route.empty());
  EXPECT_EQ(route.front().floor, 0);
  EXPECT_TRUE(std::ranges::count(route, 1, &RoutePoint::floor));
}

TEST(RouteFinder, climbsWhatScriptsPutUp) {
  const std::vector<int32> kPlatform{2, 4, 7, 4, 1, 2, 3, 7, 5, 10};
  Bridge river;
  // Without the deck, only the platform can lead across.
  river.place.ground = Ground({floorOf(Rows(9, "0000##0000"))});
  river.place.scripted.platforms = kPlatform;
  EXPECT_FALSE(river.cross().empty());
  river.place.scripted.platforms.pop_back();
  EXPECT_TRUE(river.cross().empty()) << "cut short";
  // The fifth number promises far more than the two that follow, so the list must not be read
  // beyond its end.
  river.place.scripted.platforms = {0, 0, 9, 9, INT32_MAX, 1, 2};
  EXPECT_TRUE(river.cross().empty());
}

TEST(RouteFinder, keepsOutOfExcludedPlaces) {
  // The zone closes the rows 0 to 6 between x 4 and 6, so the way leads around through the last
  // two.
  RoutePlace place{.ground = Ground({floorOf(kPlain)}), .exclusions = {{0, 4, 0, 2, 6}}};
  for (auto point : find(place, {1.5f, 1.5f}, {8.5f, 1.5f}).route)
    EXPECT_FALSE(point.x >= 4 && point.x < 6 && point.z < 7) << point.x << ", " << point.z;
  // x 6 is the edge and still belongs to the zone; half a cell further is free.
  EXPECT_EQ(find(place, {1.5f, 1.5f}, {6, 1.5f}).failure, RouteFailure::GOAL_CAN_NOT_ENTER);
  EXPECT_EQ(find(place, {1.5f, 1.5f}, {6.5f, 1.5f}).failure, RouteFailure::NONE);
}

TEST(RouteFinder, walksStraightAndOffTheWalls) {
  const Rows kHall(9, "#00000#");
  // x 5 would be nearest but touches the wall, so the route keeps one cell away from it.
  for (auto point : find(kHall, {5.5f, 3.5f}, {5.5f, 7.5f}).route) EXPECT_EQ(point.x, 4.5f);
}

/// Whether one arrives who walks from point to point, and slides along what is in the way.
bool arrives(const Ground& ground, Vector2 at, const Route& route) {
  constexpr float kStep = .25f, kNear = .4f;
  // 40 steps of 0.25 are at most 10 units for each point; who is stuck longer has been caught.
  constexpr int kPatience = 40;
  for (const auto& point : route) {
    const Vector2 goal{point.x, point.z};
    for (int i = 0; std::max(std::abs(goal.x - at.x), std::abs(goal.y - at.y)) > kNear; ++i) {
      if (i == kPatience) return false;
      // The loop goes on only while the goal is more than kNear away, so the length is never 0.
      const Vector2 step = (goal - at) * (kStep / length(goal - at));
      // The whole step is tried first, then its z part alone, then its x part. If all are blocked,
      // one stays in place until the patience runs out.
      for (auto next : {at + step, Vector2{at.x, at.y + step.y}, Vector2{at.x + step.x, at.y}})
        if (ground.getFloorHeight(next.x, next.y, 0) < kHighestGround) {
          at = next;
          break;
        }
    }
  }
  // A route without points counts as arrived, so a wood with no way through doesn't fail.
  return true;
}

/// Where the operators let people pass as close to a tree as can be, too.
struct Woods : testing::TestWithParam<int32> {
  Woods() { featureConfig().isUseHmapGetPixel = GetParam(); }
};
INSTANTIATE_TEST_SUITE_P(RouteFinder, Woods, testing::Values(0, 1));

TEST_P(Woods, catchNobody) {
  constexpr int kWoods = 300, kTrees = 60;
  constexpr uint32 kSide = 24;
  // A fixed seed gives the same woods on each run, so the number of a failing one can be looked up
  // again.
  std::minstd_rand random(1);
  for (int wood = 0; wood < kWoods; ++wood) {
    Rows rows(kSide, std::string(kSide, '0'));
    for (int tree = 0; tree < kTrees; ++tree) {
      const auto z = random() % kSide, x = random() % kSide;
      rows[z][x] = '#';
    }
    const Ground ground({floorOf(rows)});
    const Vector2 from{1.5f, 1.5f};
    EXPECT_TRUE(arrives(ground, from, find({.ground = ground}, from, {22.5f, 22.5f}).route))
        << wood;
  }
}

}  // namespace
}  // namespace morva
