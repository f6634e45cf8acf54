// What one stands on: the floors of a place, and what scripts raise above them.
//
// The field's areas and the islands are such places. A copy is cheap, and stays as it is: searches
// on other threads take one.
#pragma once
#include <optional>

#include "world/ground/height_map.h"
#include "world/ground/script_height.h"

namespace morva {

class Ground {
 public:
  Ground() : _floors(1) {}
  /// The first floor covers the whole place; the others lie upon parts of it, and show it around
  /// themselves. Forgets what was raised.
  explicit Ground(std::vector<HeightMap> floors);

  // At a position. A wall is as high as it gets.
  float getHeight(float x, float z) const;
  float getHeight(Vector2 at) const { return getHeight(at.x, at.y); }
  /// As the file has it, whatever scripts did to the cell.
  float getFileHeight(float x, float z) const;
  /// 0 when there is no such floor.
  float getFloorHeight(float x, float z, int32 floor) const;
  float getHeightAround(float x, float z, float around) const;
  float getHeight_Level(float x, float z, float around) const;
  /// The number of the cell: below 2 one can't walk there.
  int32 getColor(float x, float z) const;
  bool isGround(float x, float z) const { return getColor(x, z) >= HeightMap::LOWEST_GROUND; }
  /// 0 where the camera has to stop. What scripts raise stops it only where they say so.
  int32 getColorAndScriptHeight255(float x, float z) const;

  // Floors
  /// The floor that one walks on now, which all questions ask that name none.
  HeightMap& getHeightMap() { return _floors[_current]; }
  const HeightMap& getHeightMap() const { return _floors[_current]; }
  std::vector<HeightMap>& getHeightMapList() { return _floors; }
  const std::vector<HeightMap>& getHeightMapList() const { return _floors; }
  int32 getHeightMapSize() const { return int32(_floors.size()); }
  int32 currentFloor() const { return int32(_current); }
  /// Ignored when there is no such floor.
  void changeHeightMap(int32 floor);

  /// In cells, of the square that the whole place fits into.
  int32 size() const { return _floors[0].getWidth(); }

  // Raised by scripts
  void addScriptHeight(ScriptHeight block);
  /// False when nothing was ever raised here.
  bool removeScriptHeight(int32 id);

  /// Another number whenever a height may have changed.
  uint64 changes() const;

 private:
  int32 raisedAt(float x, float z) const;
  float raised(float height, float x, float z) const;
  void merge(const ScriptHeight& block);

  std::vector<HeightMap> _floors;
  size_t _current = 0;
  std::vector<ScriptHeight> _blocks;
  Bytes _raised;  // by cells, as far as the place reached at the first block; none before it
  int32 _raisedSide = 0;
  uint64 _changes = 0;
};

}  // namespace morva
