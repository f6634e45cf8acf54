/*
 * Finds the number of a cell and turns it into a height. A lookup takes off the floor's offset,
 * then asks _changed for a script's number, the floor's own cells, and last the cells shared by
 * the base floor. setCells() starts a floor anew and reads the two feature flags that steer later
 * lookups. _passing is a separate layer, which no height lookup reads.
 */
#include "world/ground/height_map.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/bitmap.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

constexpr int32 kNone = INT32_MIN;

int32 whole(float value) { return toWhole<int32>(value); }

/// A wall when a corner of the square around the point can't be walked on.
int32 valueAround(const GroundCells& cells, float x, float z, float around) {
  // Only the four corners are tested, not what lies between them. They can only make a wall of the
  // point; otherwise its own cell gives the number.
  for (auto [dx, dz] : {
           std::pair(around, around),
           {around, -around},
           {-around, around},
           {-around, -around},
       })
    if (cells.at(whole(x + dx), whole(z + dz)) < HeightMap::LOWEST_GROUND) return HeightMap::WALL;
  return cells.at(whole(x), whole(z));
}

GroundCells readCells(const std::string& zipPath, const std::string& filePath) try {
  auto file = NativeUnzip::getZipedFile(zipPath, filePath);
  // Cells without a size answer 0 everywhere, and their width of 0 makes loadTexture() return
  // false.
  if (!file || file->empty()) return {};
  auto picture = readBitmap(*file, /*isMap=*/true);
  const auto size = size_t(picture.width) * size_t(picture.height);
  picture.indexes.resize(size);  // without a palette all is wall
  return {picture.width, picture.height, std::move(picture.indexes)};
} catch (const DataError& error) {
  logError("{} of {} is no ground: {}", filePath, zipPath, error.what());
  return {};
}

}  // namespace

void CellValues::resize(int32 width, int32 height) {
  // The old values are taken out and set again, since the size decides which store a cell belongs
  // to. A cell at x 12 lies in _outside at width 10 and moves to _inside at width 20, if its z
  // fits too.
  auto old = std::exchange(*this, {});
  _width = width, _height = height;
  for (size_t i = 0; i < old._inside.size(); ++i)
    if (old._inside[i] != kNone)
      set(int32(i % size_t(old._width)), int32(i / size_t(old._width)), old._inside[i]);
  for (auto [cell, value] : old._outside) set(cell.first, cell.second, value);
}

void CellValues::set(int32 x, int32 z, int32 value) {
  if (!isInside(x, z)) {
    _outside[{x, z}] = value;
    return;
  }
  if (_inside.empty()) _inside.resize(size_t(_width) * size_t(_height), kNone);
  // INT32_MIN marks a cell without a value, so that number itself is stored one higher.
  _inside[size_t(z) * size_t(_width) + size_t(x)] = std::max(value, kNone + 1);
}

void CellValues::remove(int32 x, int32 z) {
  if (!isInside(x, z))
    _outside.erase({x, z});
  else if (!_inside.empty())
    _inside[size_t(z) * size_t(_width) + size_t(x)] = kNone;
}

void CellValues::clear() {
  _inside.clear();
  _outside.clear();
}

std::optional<int32> CellValues::find(int32 x, int32 z) const {
  if (isInside(x, z)) {
    if (_inside.empty()) return {};
    const int32 value = _inside[size_t(z) * size_t(_width) + size_t(x)];
    return value == kNone ? std::nullopt : std::optional(value);
  }
  if (_outside.empty()) return {};
  auto found = _outside.find({x, z});
  return found == _outside.end() ? std::nullopt : std::optional(found->second);
}

bool HeightMap::loadTexture(const std::string& zipPath, const std::string& filePath) {
  setCells(readCells(zipPath, filePath));
  return _cells->width > 0;
}

void HeightMap::setCells(GroundCells cells) {
  // This must be asked before _cells is replaced. A floor that is its own base follows its new
  // cells, while one given another base keeps it.
  const bool isOwnBase = _base == _cells;
  _cells = std::make_shared<const GroundCells>(std::move(cells));
  if (isOwnBase) _base = _cells;
  _changed.clear();
  _changed.resize(_cells->width, _cells->height);
  // Passing changes outlive new cells and are only sorted by the new size; those of scripts are
  // dropped above.
  _passing.resize(_cells->width, _cells->height);
  _cutsFirst = featureConfig().isHmapCast == 1;
  _isExact = featureConfig().isUseHmapGetPixel == 1;
  ++_changes;
}

void HeightMap::setTempHmap(CellValues values) {
  _passing = std::move(values);
  _passing.resize(_cells->width, _cells->height);
}

bool HeightMap::isBitMapInRange(float x, float z) const {
  auto at = inCells(x, z);
  return _cells->contains(whole(at.x), whole(at.z));
}

// Takes the position without the offset, as the base floor begins at (0, 0). Only its cells are
// shared, so scripts' changes to the base floor don't show here.
int32 HeightMap::baseAt(float x, float z) const { return _base->at(whole(x), whole(z)); }

int32 HeightMap::baseAround(float x, float z, float around) const {
  return valueAround(*_base, x, z, around);
}

int32 HeightMap::getColor(float x, float z, bool fromFile) const {
  // Cutting the position before the offset is taken off can pick a neighbouring cell when the
  // offset has a fraction.
  const auto at = _cutsFirst ? inCells(float(whole(x)), float(whole(z))) : inCells(x, z);
  const int32 cellX = whole(at.x), cellZ = whole(at.z);
  if (!fromFile)
    if (auto changed = _changed.find(cellX, cellZ)) return *changed;
  return _cells->contains(cellX, cellZ) ? _cells->at(cellX, cellZ) : baseAt(x, z);
}

float HeightMap::getHeightAround(float x, float z, float around) const {
  const auto at = inCells(x, z);
  const int32 cellX = whole(at.x), cellZ = whole(at.z);
  const auto value = [&] {
    // A script's number holds for the cell as it is, even with a wall nearer than `around`.
    if (auto changed = _changed.find(cellX, cellZ)) return *changed;
    if (_isExact) return _cells->contains(cellX, cellZ) ? _cells->at(cellX, cellZ) : baseAt(x, z);
    // If the square leaves the floor on any side, the base floor answers for the whole of it, even
    // where the point itself lies on this floor.
    const bool reachesOut = at.x - around < 0 || at.x + around >= float(_cells->width) ||
                            at.z - around < 0 || at.z + around >= float(_cells->height);
    return reachesOut ? baseAround(x, z, around) : valueAround(*_cells, at.x, at.z, around);
  };
  return heightOf(float(value()));
}

float HeightMap::getHeight_Level(float x, float z, float around) const {
  const auto at = inCells(x, z);
  // Changed cells are flat: they return here, before the smoothing.
  if (auto changed = _changed.find(whole(at.x), whole(at.z))) return heightOf(float(*changed));
  if (_isExact) around = 0;
  const float width = float(_cells->width), height = float(_cells->height);
  if (at.x - around < 0 || at.x + around >= width || at.z - around < 0 || at.z + around >= height)
    return heightOf(float(_isExact ? baseAt(x, z) : baseAround(x, z, around)));

  const int32 value =
      _isExact ? _cells->at(whole(at.x), whole(at.z)) : valueAround(*_cells, at.x, at.z, around);
  const float border = _isExact ? 0 : 1;
  // Smoothing reads a cell to either side, so it is left out near the floor's rim, and for walls.
  const bool isSmooth = value >= LOWEST_GROUND && at.x >= border && at.x + 1 < width &&
                        at.z >= border && at.z + 1 < height;
  if (!isSmooth) return heightOf(float(value));

  // A cell's middle has the cell's own height, its border the mean of both sides.
  const int32 tenthX = whole(at.x * 10) % 10, tenthZ = whole(at.z * 10) % 10;
  const Point aside{at.x + (tenthX < 5 ? -1.f : 1.f), at.z};
  const Point ahead{at.x, at.z + (tenthZ < 5 ? -1.f : 1.f)};
  return heightOf(float(value) + slopeTo(value, aside, float(std::abs(tenthX - 5)), around) +
                  slopeTo(value, ahead, float(std::abs(tenthZ - 5)), around));
}

float HeightMap::slopeTo(int32 value, Point neighbour, float weight, float around) const {
  if (weight == 0) return 0;
  const int32 cellX = whole(neighbour.x), cellZ = whole(neighbour.z);
  const int32 next =
      _changed.find(cellX, cellZ)
          .value_or(_isExact ? _cells->at(cellX, cellZ)
                             : valueAround(*_cells, neighbour.x, neighbour.z, around));
  // Ground doesn't slope towards a neighbour that can't be walked on, and keeps its own height up
  // to that border.
  return next >= LOWEST_GROUND ? weight * float(next - value) * 0.1f : 0;
}

std::optional<Vector3> HeightMap::getMovablePoint(float x, float z) const {
  const auto walkable = [&](float atX, float atZ) -> std::optional<Vector3> {
    if (atX < 0 || atZ < 0 || getColor(atX, atZ) < LOWEST_GROUND) return {};
    return Vector3{atX, getHeight(atX, atZ), atZ};
  };
  // Rings are diamonds, so distance counts as steps along x plus steps along z. In ring 2, step -1
  // leaves 1 for z and asks (x - 1, z + 1), then (x - 1, z - 1). The first ground found is
  // returned, with scripts' changes heeded.
  for (int32 ring = 1; ring < _cells->width; ++ring)
    for (int32 step = -ring; step < ring; ++step) {
      const auto aside = float(ring - std::abs(step));
      for (float atZ : {z + aside, z - aside})
        if (auto point = walkable(x + float(step), atZ)) return point;
    }
  return {};
}

void HeightMap::setHmapAdd(int32 x, int32 z, int32 value) {
  const bool makesGround = value != WALL && value != CAMERA_PASSES;
  // At the field's scale numbers 0 and 1 reach 25.5, so ground set there is ignored. WALL and
  // CAMERA_PASSES are stored all the same.
  if (_keepsWalls && makesGround && getHeight(float(x), float(z), true) >= kWallHeight) return;
  _changed.set(x, z, value);
  ++_changes;
}

std::optional<float> HeightMap::getScriptHight(float x, float z) const {
  const auto at = inCells(x, z);
  auto changed = _changed.find(whole(at.x), whole(at.z));
  return changed ? std::optional(heightOf(float(*changed))) : std::nullopt;
}

float HeightMap::getTmpHmapValue(float x, float z) const {
  const auto at = inCells(x, z);
  // 0 also stands for a cell without a passing change.
  return float(_passing.find(whole(at.x), whole(at.z)).value_or(0));
}

bool HeightMap::CheckRootScript(float fromX, float fromZ, float toX, float toZ) const {
  if (_changed.empty()) return false;
  constexpr float kMargin = 2;
  constexpr float kFarthest = 9999;
  // A start below 0 moves to its own fraction, -1.5 to 0.5, so that no steps are spent on negative
  // cells.
  const auto first = [](float value) { return value < 0 ? value - std::floor(value) : value; };
  // The whole rectangle around both points is searched, not just the line: from (10, 10) to (14,
  // 20) that is x 8 to 16 and z 8 to 22, before the offset is taken off.
  const auto from = inCells(std::min(fromX, toX) - kMargin, std::min(fromZ, toZ) - kMargin);
  const auto to = inCells(std::max(fromX, toX) + kMargin, std::max(fromZ, toZ) + kMargin);
  for (float x = first(from.x); x <= std::min(to.x, kFarthest); ++x)
    for (float z = first(from.z); z <= std::min(to.z, kFarthest); ++z)
      if (x > 0 && z > 0)
        if (auto changed = _changed.find(whole(x), whole(z)); changed && *changed < LOWEST_GROUND)
          return true;
  return false;
}

}  // namespace morva
