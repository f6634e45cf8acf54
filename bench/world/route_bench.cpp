// Ways across a place of 160 x 160 cells on two floors, beside Boost.Graph's A* on the same
// heights; and what it costs a frame to hand the place to a search.
#include <benchmark/benchmark.h>

#include <boost/graph/astar_search.hpp>
#include <boost/graph/compressed_sparse_row_graph.hpp>

#include "engine/base/random.h"
#include "world/ground/route.h"

namespace morva {
namespace {

// Times RouteFinder on a made-up place and sets Boost's A* against it. makePlace gives both the
// same heights and one warp; the Boost benchmark turns them into a graph of cells, with an edge
// for each step allowed, before its timed loop. Other benchmarks hand the finder a new copy of the
// place in each pass, time that copy alone, or ask for single heights. All searches go from kFrom
// to kTo.
constexpr int32 kSide = 160, kFloors = 2;
constexpr float kStep = 5;

/// Hills with walls in rows, of which each has one gap; the upper floor is open.
RoutePlace makePlace() {
  GroundCells cells{kSide, kSide, Bytes(size_t(kSide * kSide))}, upper = cells;
  for (int32 z = 0; z < kSide; ++z)
    for (int32 x = 0; x < kSide; ++x) {
      // Walls stand at z 10, 30, 50 and so on. Where z % 40 is 10 the gap is around x 12, cells 8
      // to 16, else around x 148, so a way through them has to swing from side to side.
      const bool isWall = z % 20 == 10 && std::abs(x - (z % 40 == 10 ? 12 : kSide - 12)) > 4;
      const float hill = 4 + 3 * std::sin(float(x) / 13) * std::cos(float(z) / 17);
      const auto at = size_t(z * kSide + x);
      // hill runs from 1 to 7, so the value stays between 186 and 246: it fits a byte and can't be
      // the 0 of a wall.
      cells.values[at] = isWall ? 0 : uint8(256 - hill * 10);
      upper.values[at] = x % 16 == 0 ? 0 : 200;
    }
  return {.ground = Ground({HeightMap(std::move(cells)), HeightMap(std::move(upper))}),
          .scripted = {.warps = {{70, 30, 74, 34, 1}}}};
}

constexpr Vector2 kFrom{20.5f, 4.5f}, kTo{130.5f, 155.5f};

void findsTheWay(benchmark::State& state) {
  const auto place = std::make_shared<const RoutePlace>(makePlace());
  RouteFinder finder;
  size_t length = 0;
  for (auto _ : state) length = finder.find(place, kFrom, kTo).route.size();
  state.counters["points"] = double(length);
}
BENCHMARK(findsTheWay)->Unit(benchmark::kMicrosecond);

void findsTheWayInANewPlace(benchmark::State& state) {
  const auto place = makePlace();
  RouteFinder finder;
  for (auto _ : state)
    benchmark::DoNotOptimize(finder.find(std::make_shared<const RoutePlace>(place), kFrom, kTo));
}
BENCHMARK(findsTheWayInANewPlace)->Unit(benchmark::kMicrosecond);

void findsTheWayByBoost(benchmark::State& state) {
  using Graph = boost::compressed_sparse_row_graph<boost::directedS>;
  using Vertex = boost::graph_traits<Graph>::vertex_descriptor;
  const auto place = makePlace();
  const auto vertex = [](int32 x, int32 z, int32 floor) {
    // Floors, then rows, then cells: x 5, z 2 on floor 1 is (160 + 2) * 160 + 5 = 25925. The loops
    // that fill heights must keep this order, and left undoes it.
    return Vertex((floor * kSide + z) * kSide + x);
  };
  std::vector<float> heights;
  for (int32 floor = 0; floor < kFloors; ++floor)
    for (int32 z = 0; z < kSide; ++z)
      for (int32 x = 0; x < kSide; ++x)
        heights.push_back(place.ground.getFloorHeight(float(x), float(z), floor));
  std::vector<std::pair<Vertex, Vertex>> edges;
  const auto& warp = place.scripted.warps[0];
  for (int32 floor = 0; floor < kFloors; ++floor)
    for (int32 z = 0; z < kSide; ++z)
      for (int32 x = 0; x < kSide; ++x) {
        const Vertex from = vertex(x, z, floor);
        const auto isLevel = [&](int32 toX, int32 toZ, int32 toFloor) {
          if (toX < 0 || toZ < 0 || toX >= kSide || toZ >= kSide) return false;
          const float to = heights[vertex(toX, toZ, toFloor)];
          return to < kHighestGround && std::abs(to - heights[from]) < kStep;
        };
        if (heights[from] >= kHighestGround) continue;
        const bool isWarp = x >= warp.x && x < warp.endX && z >= warp.z && z < warp.endZ;
        // Tries the neighbours on the same floor and, from inside the warp, those on the warp's
        // floor. A diagonal step needs both cells beside it level too, so no corner is cut.
        for (int32 to = 0; to < kFloors; ++to)
          for (int32 dz = -1; dz <= 1 && (to == floor || (isWarp && to == warp.floor)); ++dz)
            for (int32 dx = -1; dx <= 1; ++dx)
              if ((dx || dz) && isLevel(x + dx, z + dz, to) && isLevel(x + dx, z, to) &&
                  isLevel(x, z + dz, to))
                edges.emplace_back(from, vertex(x + dx, z + dz, to));
      }
  const Graph graph(boost::edges_are_unsorted, edges.begin(), edges.end(), heights.size());

  struct Arrived {};
  struct UntilThere : boost::default_astar_visitor {
    Vertex goal;
    explicit UntilThere(Vertex goal) : goal(goal) {}
    void examine_vertex(Vertex at, const Graph&) const {
      // Leaving by an exception is how a visitor ends Boost's search early; without it the search
      // would go on past the goal.
      if (at == goal) throw Arrived();
    }
  };
  const Vertex start = vertex(int32(kFrom.x), int32(kFrom.y), 0);
  const Vertex goal = vertex(int32(kTo.x), int32(kTo.y), 0);
  std::vector<Vertex> before(heights.size());
  std::vector<int32> gone(heights.size());
  const auto left = [&](Vertex at) {
    const int32 x = int32(at) % kSide, z = int32(at) / kSide % kSide;
    // Each step costs 1 and changes x and z by at most 1, so this never exceeds the steps left, as
    // A* needs for a shortest way. From the start at x 20, z 4 to the goal at x 130, z 155 it is
    // max(110, 151) = 151.
    return std::max(std::abs(x - int32(kTo.x)), std::abs(z - int32(kTo.y)));
  };
  for (auto _ : state) try {
      boost::astar_search(
          graph, start, left,
          boost::predecessor_map(before.data())
              .distance_map(gone.data())
              .weight_map(boost::make_static_property_map<Graph::edge_descriptor>(1))
              .visitor(UntilThere(goal)));
      state.SkipWithError("there is no way");
    } catch (Arrived) {
      benchmark::DoNotOptimize(before.data());
    }
  state.counters["steps"] = gone[goal];
}
BENCHMARK(findsTheWayByBoost)->Unit(benchmark::kMicrosecond);

/// On the main thread, when the ground has changed since the last search.
void takesThePicture(benchmark::State& state) {
  auto place = makePlace();
  for (auto& floor : place.ground.getHeightMapList()) floor.setHmapAdd(3, 3, 20);
  place.ground.addScriptHeight({.m_width = 1, .m_height = 1, .m_heightData = {1}});
  for (auto _ : state) benchmark::DoNotOptimize(std::make_shared<const RoutePlace>(place));
}
BENCHMARK(takesThePicture)->Unit(benchmark::kMicrosecond);

void asksForAHeight(benchmark::State& state) {
  const auto ground = makePlace().ground;
  // Moves on by 0.37 at a time and goes back to 0 beyond 150, so x stays inside the 160 cells.
  for (float x = 0; auto _ : state)
    benchmark::DoNotOptimize(ground.getHeight_Level(x = x > 150 ? 0 : x + .37f, 70.3f, .1f));
}
BENCHMARK(asksForAHeight);

}  // namespace
}  // namespace morva
