/*
 * Joins the current floor's numbers with _raised, a grid of what scripts raise in each cell. A
 * raised value counts in tenths of a unit: heights add it, cell numbers lose it, as a lower number
 * lies higher. The grid is made from _blocks, which is why blocks are kept after they are merged.
 */
#include "world/ground/ground.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "world/object3d.h"

namespace morva {

Ground::Ground(std::vector<HeightMap> floors) : _floors(std::move(floors)) {
  // _floors[0] and the current floor must exist for all the other methods; an empty list becomes
  // one floor that is wall throughout.
  if (_floors.empty()) _floors.resize(1);
  for (auto& floor : _floors) floor.setBasemap(_floors[0]);
}

int32 Ground::raisedAt(float x, float z) const {
  if (_raised.empty()) return 0;
  const int32 cellX = toWhole<int32>(x), cellZ = toWhole<int32>(z);
  if (cellX < 0 || cellZ < 0 || cellX >= _raisedSide || cellZ >= _raisedSide) return 0;
  return _raised[size_t(cellX) + size_t(_raisedSide) * size_t(cellZ)];
}

float Ground::raised(float height, float x, float z) const {
  // A raise of 30 lifts ground at 20 to 23, while ground at 24 would reach 27 and is cut to 25.5.
  return std::min(height + float(raisedAt(x, z)) / 10, kWallHeight);
}

float Ground::getHeight(float x, float z) const {
  return raised(getHeightMap().getHeight(x, z), x, z);
}
float Ground::getFileHeight(float x, float z) const {
  return raised(getHeightMap().getHeight(x, z, true), x, z);
}
float Ground::getFloorHeight(float x, float z, int32 floor) const {
  if (floor < 0 || floor >= getHeightMapSize()) return 0;
  return raised(_floors[size_t(floor)].getHeight_Level(x, z, Object3D::MOVE_HIT_AROUND), x, z);
}
float Ground::getHeightAround(float x, float z, float around) const {
  return raised(getHeightMap().getHeightAround(x, z, around), x, z);
}
float Ground::getHeight_Level(float x, float z, float around) const {
  return raised(getHeightMap().getHeight_Level(x, z, around), x, z);
}

int32 Ground::getColor(float x, float z) const {
  // Number 240 raised by 30 becomes 210, which lies 3 units higher at the field's scale. It stops
  // at 0, the wall.
  return std::max(0, getHeightMap().getColor(x, z) - raisedAt(x, z));
}

int32 Ground::getColorAndScriptHeight255(float x, float z) const {
  constexpr int32 kCameraWall = 255;
  // Only a raise of exactly 255 stops the camera. With a smaller one the floor's own number is
  // returned, as if nothing were raised.
  return raisedAt(x, z) == kCameraWall ? HeightMap::WALL : getHeightMap().getColor(x, z);
}

void Ground::changeHeightMap(int32 floor) {
  if (floor >= 0 && floor < getHeightMapSize()) _current = size_t(floor);
}

void Ground::addScriptHeight(ScriptHeight block) {
  merge(block);
  _blocks.push_back(std::move(block));
}

bool Ground::removeScriptHeight(int32 id) {
  if (_raised.empty()) return false;
  // A cell keeps only its highest value, so one block can't be taken out of it. The grid is
  // emptied and the remaining blocks are merged again.
  std::ranges::fill(_raised, uint8(0));
  std::erase_if(_blocks, [=](const auto& block) { return block.m_id == id; });
  for (const auto& block : _blocks) merge(block);
  ++_changes;
  return true;
}

void Ground::merge(const ScriptHeight& block) {
  if (_raised.empty())
    _raisedSide = size(), _raised.resize(size_t(_raisedSide) * size_t(_raisedSide));
  const int32 side = _raisedSide;
  block.forEachCell([&](int32 x, int32 z, uint8 value) {
    if (x < 0 || z < 0 || x >= side || z >= side) return;
    auto& cell = _raised[size_t(x) + size_t(side) * size_t(z)];
    // Blocks don't add up where they overlap: 20 and 50 make 50.
    cell = std::max(cell, value);
  });
  ++_changes;
}

uint64 Ground::changes() const {
  uint64 sum = _changes;
  for (const auto& floor : _floors) sum += floor.changes();
  return sum;
}

}  // namespace morva
