/*
 * Turns the file of a pet's house into a grid of heights with its tools and bed, and answers where
 * a pet can stand and how it gets from place to place. read() fills the grid, and the other
 * methods look places up in it by cell. isFree() and reach() judge a place by its height alone,
 * while way() floods the grid from the start and then traces its way back from the goal.
 */
#include "island/pet_care/house_floor.h"

#include <algorithm>
#include <deque>

namespace morva {
namespace {

constexpr uint8 kEnd = 0xFF;
constexpr float kWall = 20.3f;

enum Area : int32 { TOOL = 1, BED = 8, ATTACK = 8192, RUN = 4096 };
/// By the first that an area has.
constexpr std::pair<int32, float> kFacings[] = {{256, 180}, {512, 0}, {1024, 270}, {2048, 90}};

// The type is a set of bits: 1 + 256 + 8192 = 8449 is an ATTACK tool that faces 180. ATTACK goes
// before RUN when both are set, and without a facing the yaw is 0.
PetHouseFloor::Tool toolAt(Vector2 at, int32 type) {
  const auto facing = std::ranges::find_if(kFacings, [=](auto one) { return type & one.first; });
  return {.kind = type & ATTACK ? PetHouseFloor::Tool::ATTACK
                  : type & RUN  ? PetHouseFloor::Tool::RUN
                                : PetHouseFloor::Tool::OTHER,
          .at = at,
          .yaw = facing == std::end(kFacings) ? 0 : facing->second};
}

}  // namespace

PetHouseFloor PetHouseFloor::read(ByteView file) {
  PetHouseFloor floor;
  ByteReader reader(file);
  const auto isOver = [&](uint64 size) { return reader.left() < size; };
  if (isOver(6)) return floor;
  reader.skip(4);
  floor.width = reader.byte(), floor.depth = reader.byte();
  floor.middle = {float(floor.width / 2), float(floor.depth / 2)};
  floor.gate = {floor.middle.x, float(floor.depth - 2)};
  floor.bed = floor.middle;
  const size_t cells = size_t(floor.width) * size_t(floor.depth);
  const auto told = reader.take(std::min<uint64>(cells, reader.left()));
  floor.heights.assign(told.begin(), told.end());
  // Cells that a short file doesn't tell become 0, so that indexOf() of a held cell stays within
  // the heights.
  floor.heights.resize(cells);

  if (isOver(1)) return floor;
  const uint8 areas = reader.byte();
  if (areas == kEnd) return floor;
  for (int32 i = 0; i < areas; ++i) {
    if (isOver(8)) return floor;
    const auto type = reader.big<int32>();
    const float x = reader.byte(), z = reader.byte(), width = reader.byte(), depth = reader.byte();
    const Vector2 at{x + width / 2, z + depth / 2};
    if (type & BED) floor.bed = at;
    if (type & TOOL) floor.tools.push_back(toolAt(at, type));
  }
  if (!isOver(1) && reader.byte() != kEnd) throw DataError("its areas have no end");
  return floor;
}

PetHouseFloor::Cell PetHouseFloor::cellAt(Vector2 at) {
  return {int32(std::floor(at.x)), int32(std::floor(at.y))};
}

bool PetHouseFloor::holds(Cell cell) const {
  return cell.x >= 0 && cell.z >= 0 && cell.x < width && cell.z < depth;
}

float PetHouseFloor::height(Vector2 at) const {
  constexpr float kOutside = 25.5f, kBoards = .3f;
  const Cell cell = cellAt(at);
  // A byte of 50 gives 5.3, well below kWall. Outside it is 25.5, above kWall, so isFree() is
  // false there.
  return holds(cell) ? float(heights[indexOf(cell)]) * .1f + kBoards : kOutside;
}

bool PetHouseFloor::isFree(Vector2 at) const { return height(at) < kWall; }

Vector2 PetHouseFloor::reach(Vector2 from, Vector2 to) const {
  const float distance = length(from - to);
  // Tries the goal first, then comes back one unit at a time: from (0, 0) to (4, 0) these are x =
  // 4, 3, 2 and 1. Without a distance the loop doesn't run, so nothing is divided by zero.
  for (float back = 0; back < distance; ++back)
    if (const Vector2 at = to + (from - to) * (back / distance); isFree(at)) return at;
  return from;
}

/// A pet sets out with strength for each cell along both sides, and loses one with each step. What
/// is as high as the strength that it has left is a wall to it.
std::vector<Vector2> PetHouseFloor::way(Vector2 from, Vector2 to) const {
  constexpr Cell kSides[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}};
  const Cell start = cellAt(from), goal = cellAt(to);
  if (!holds(start) || !holds(goal)) return {};
  std::vector<int32> strength(heights.size());
  std::deque<Cell> open{start};
  strength[indexOf(start)] = width + depth;
  for (; !open.empty() && open.front() != goal; open.pop_front())
    for (const Cell side : kSides) {
      const Cell next{open.front().x + side.x, open.front().z + side.z};
      const int32 left = strength[indexOf(open.front())] - 1;
      // A strength of 0 marks a cell not reached yet, and as left must be above the height, no
      // reached cell gets 0. On a floor of 10 by 10 a pet sets out with 20: a cell of height 5
      // lets it in as its 14th step, with 6 left, but not as its 15th.
      if (!holds(next) || strength[indexOf(next)] || heights[indexOf(next)] >= left) continue;
      strength[indexOf(next)] = left;
      open.push_back(next);
    }
  if (!strength[indexOf(goal)]) return {};
  std::vector<Vector2> way{to + Vector2{.5f, .5f}};
  // A reached cell got its strength from a neighbour with just one more, so following these leads
  // back to the start, whose own cell isn't added.
  for (Cell cell = goal; cell != start;) {
    way.push_back({float(cell.x) + .5f, float(cell.z) + .5f});
    for (const Cell side : kSides) {
      const Cell next{cell.x + side.x, cell.z + side.z};
      if (!holds(next) || strength[indexOf(next)] != strength[indexOf(cell)] + 1) continue;
      cell = next;
      break;
    }
  }
  std::ranges::reverse(way);
  return way;
}

}  // namespace morva
