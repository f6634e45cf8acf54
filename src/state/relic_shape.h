// Which cells of the relic glass a crystal covers, and around which one it turns.
#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Columns count from the left, rows from the top.
struct GlassCell {
  int32 x = 0, y = 0;
  friend GlassCell operator+(GlassCell a, GlassCell b) { return {a.x + b.x, a.y + b.y}; }
  friend GlassCell operator-(GlassCell a, GlassCell b) { return {a.x - b.x, a.y - b.y}; }
  friend auto operator<=>(GlassCell, GlassCell) = default;
};

struct CrystalShape {
  struct Cell {
    GlassCell at;
    bool isBlock = true;  // else it only looks so, and other crystals may lie there
    bool isAxis = false;
    friend bool operator==(const Cell&, const Cell&) = default;
  };
  int32 width = 0, height = 0;  // with what is empty
  std::vector<Cell> cells;      // what isn't

  /// So many quarters of a circle to the left.
  CrystalShape turned(int32 quarters) const;
  bool canTurn() const;
  /// The upper left corner for those that can't.
  GlassCell axis() const;
  /// How far its blocks reach from the upper left corner.
  GlassCell reach() const;
};

/// By their numbers, from lines like these; "//" begins a note. An error ends the reading, and the
/// shape that it is in is lost.
///
///   type 3
///   010     0 is empty, 1 a block, 2 a block that is the axis, 3 an axis without one
///   121
std::map<int32, CrystalShape> readCrystalShapes(std::string_view text);

}  // namespace morva
