// Things that one can walk onto, under and around: stairs, bridges, platforms.
//
// Each takes up a stretch of height in the cells where it stands. Whoever walks there is corrected
// by them, behind what the ground allowed.
#pragma once
#include <functional>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/math/vector.h"
#include "world/ground/script_height.h"

namespace morva {

class ThingBlocks {
 public:
  float stepHeight = 1.6f, headRoom = 2.5f;  // how high one climbs, and how tall one is

  /// Without any things. A wall is as high as it gets.
  std::function<float(float x, float z)> ground = [](float, float) { return 0.f; };

  /// Its cells, turned and placed. 0 is nothing, 255 is in the way of all who come near its foot,
  /// the others are tops in tenths above the foot. One can walk below what is thin.
  void add(int32 thing, float foot, const ScriptHeight& heights, bool isThin = false);
  void remove(int32 thing);
  void clear() { _cells.clear(); }
  bool isEmpty() const { return _cells.empty(); }

  /// Where one comes to stand there who is at that height now; none when something is in the way.
  std::optional<float> standAt(float x, float z, float height) const;

  /// What somebody keeps from step to step.
  struct Walker {
    float fall = 0;  // its speed
    Vector2 way;     // where the last step led: signs
  };
  /// Has them slide along what is in the way, climb or fall. Nothing happens where no things are.
  void walk(Vector3 before, Vector3& now, Walker& walker, int32 milliseconds) const;

  /// Something may have been placed on them: they stand on it then. False when they are stuck.
  bool rescue(Vector3& at) const;

 private:
  struct Span {
    int32 thing;
    float top, bottom;
    bool isColumn;  // without a top that one could stand on
  };
  using Cell = std::vector<Span>;
  static int64 keyOf(int32 x, int32 z) { return int64(x) << 32 | uint32(z); }
  const Cell* cellAt(float x, float z) const;
  bool isFree(const Span& floor, const Cell& cell, float height) const;
  std::optional<float> step(float x, float z, float ground, float height) const;
  void drop(Vector3& at, float& fall, int32 milliseconds) const;
  void lean(Vector3& at, Vector2 step, Vector2& way) const;

  static constexpr float kNoRoof = -1;
  std::unordered_map<int64, Cell> _cells;
};

}  // namespace morva
