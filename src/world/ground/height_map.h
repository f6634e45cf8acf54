// One floor of the ground, a number for each cell.
//
// 0 is a wall, 1 is nowhere to walk but the camera passes, 2 to 255 are ground: the higher the
// number, the lower it lies. Positions are the game's own, one unit a cell.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/math/vector.h"

namespace morva {

// Heights in the field
/// Of all that can be ground. Routes lead over what lies lower.
inline constexpr float kHighestGround = 25.4f;
/// Of all that can't, and of ground that scripts raise too high.
inline constexpr float kWallHeight = 25.5f;

/// Row after row, from low z to high. Outside of it all is wall.
struct GroundCells {
  int32 width = 0, height = 0;
  Bytes values;

  bool contains(int32 x, int32 z) const { return x >= 0 && z >= 0 && x < width && z < height; }
  int32 at(int32 x, int32 z) const {
    return contains(x, z) ? values[size_t(z) * size_t(width) + size_t(x)] : 0;
  }
};

/// Numbers that take the place of single cells' own.
class CellValues {
 public:
  /// Cells within this size are found without a search.
  void resize(int32 width, int32 height);
  void set(int32 x, int32 z, int32 value);
  void remove(int32 x, int32 z);
  void clear();
  bool empty() const { return _inside.empty() && _outside.empty(); }
  std::optional<int32> find(int32 x, int32 z) const;

 private:
  bool isInside(int32 x, int32 z) const { return x >= 0 && z >= 0 && x < _width && z < _height; }

  int32 _width = 0, _height = 0;
  std::vector<int32> _inside;  // none until the first is set
  std::map<std::pair<int32, int32>, int32> _outside;
};

/// A copy shares the cells, and has changes of its own.
class HeightMap {
 public:
  static constexpr int32 WALL = 0, CAMERA_PASSES = 1, LOWEST_GROUND = 2;
  /// What a step of a cell's number is worth in the field.
  static constexpr float kFieldScale = 0.1f;

  HeightMap() = default;
  explicit HeightMap(GroundCells cells, float scale = kFieldScale) : scaleY(scale) {
    setCells(std::move(cells));
  }

  /// Reads a picture of an archive, and forgets what scripts changed. False when there is none: all
  /// is wall then. Any thread may do it.
  bool loadTexture(const std::string& zipPath, const std::string& filePath);
  void setCells(GroundCells cells);

  /// Beyond its own cells a floor shows those of this one, which begin at (0, 0).
  void setBasemap(const HeightMap& base) { _base = base._cells; }
  /// The position where the floor's own cells begin; y is the field's z.
  void setMapOffset(Vector2 offset) { _offset = offset; }
  Vector2 getMapOffset() const { return _offset; }
  void SetYCorrection(float scale, float offset) { scaleY = scale, offsetY = offset; }

  /// Both are the larger side.
  int32 getWidth() const { return std::max(_cells->width, _cells->height); }
  int32 getHeight() const { return getWidth(); }
  bool isBitMapInRange(float x, float z) const;

  /// The number of the cell at a position. `fromFile` looks past what scripts changed.
  int32 getColor(float x, float z, bool fromFile = false) const;

  float getHeight(float x, float z, bool fromFile = false) const {
    return heightOf(float(getColor(x, z, fromFile)));
  }
  /// A wall when one is nearer than `around`.
  float getHeightAround(float x, float z, float around) const;
  /// Without steps between the cells.
  float getHeight_Level(float x, float z, float around) const;

  /// The nearest place to walk, the asked one left out.
  std::optional<Vector3> getMovablePoint(float x, float z) const;

  // What scripts and the island change. Cells count from the floor's own first one.
  void setHmapAdd(int32 x, int32 z, int32 value);
  void removeHmap(int32 x, int32 z) { _changed.remove(x, z), ++_changes; }
  std::optional<float> getScriptHight(float x, float z) const;
  /// There are changed cells that one can't walk on near the way from one point to the other.
  bool CheckRootScript(float fromX, float fromZ, float toX, float toZ) const;
  /// Scripts of this place may not make ground of what the file says is none.
  void setKeepsWalls(bool keeps) { _keepsWalls = keeps; }

  // Passing changes: a thing that is being placed, a house's floor. Heights don't heed them.
  void setTempHmapAdd(int32 x, int32 z, int32 value) { _passing.set(x, z, value); }
  void removeTempHmap(int32 x, int32 z) { _passing.remove(x, z); }
  float getTmpHmapValue(float x, float z) const;
  const CellValues& getTempHmap() const { return _passing; }
  void setTempHmap(CellValues values);

  /// Grows whenever a height may have changed.
  uint64 changes() const { return _changes; }

  float offsetY = 0, scaleY = 0;

 private:
  struct Point {
    float x, z;
  };
  Point inCells(float x, float z) const { return {x - _offset.x, z - _offset.y}; }
  float heightOf(float value) const { return offsetY + scaleY * (256 - value); }
  int32 baseAt(float x, float z) const;
  int32 baseAround(float x, float z, float around) const;
  float slopeTo(int32 value, Point neighbour, float weight, float around) const;

  std::shared_ptr<const GroundCells> _cells = std::make_shared<GroundCells>(), _base = _cells;
  Vector2 _offset;
  CellValues _changed, _passing;
  bool _keepsWalls = false;
  bool _cutsFirst = false, _isExact = false;  // as the operators chose when it was loaded
  uint64 _changes = 0;
};

}  // namespace morva
