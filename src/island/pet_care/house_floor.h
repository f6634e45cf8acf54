// The floor of a pet's house: how high it is, where the bed and the tools stand, and the ways
// between them. Places are the house's own: a unit is a cell.
#pragma once
#include <vector>

#include "engine/base/bytes.h"
#include "engine/math/vector.h"

namespace morva {

struct PetHouseFloor {
  struct Tool {
    enum Kind : int32 { ATTACK, RUN, OTHER } kind = OTHER;
    Vector2 at;     // where a pet stands to use it
    float yaw = 0;  // and faces
  };

  /// A file that ends early counts as far as it was read. Throws a DataError when what follows its
  /// areas isn't its end.
  static PetHouseFloor read(ByteView file);

  int32 width = 0, depth = 0;
  Bytes heights;  // row after row, in tenths
  std::vector<Tool> tools;
  Vector2 gate, middle, bed;

  /// Outside, all is wall.
  float height(Vector2 at) const;
  bool isFree(Vector2 at) const;
  /// The place itself, or the next free one on the straight way back.
  Vector2 reach(Vector2 from, Vector2 to) const;
  /// Straight from one to the next one gets there; the last stands for the place itself. None when
  /// there is no way.
  std::vector<Vector2> way(Vector2 from, Vector2 to) const;

 private:
  struct Cell {
    int32 x, z;
    bool operator==(const Cell&) const = default;
  };
  static Cell cellAt(Vector2 at);
  bool holds(Cell cell) const;
  size_t indexOf(Cell cell) const { return size_t(cell.z) * size_t(width) + size_t(cell.x); }
};

}  // namespace morva
