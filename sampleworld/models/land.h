// A piece of land: hills, paths and water, what stands there, and where one can walk.
#pragma once
#include "sampleworld/models/builder.h"

namespace morva::sample {

/// What the game wants to know of a field.
struct FieldFiles {
  Bytes ground, objects;  // scenes
  Bytes heights;          // a bitmap, a pixel each unit: its color's number says how high it is
  Bytes bridge;           // the same of the bridge alone, if there is one
  Picture map;
};

class Land {
 public:
  /// One can walk from 0 to `size` along x and z; the land goes on a little beyond.
  Land(int size, int seed);

  // First shape it, then put things on it.
  void raise(Vector2 center, float radius, float height);
  void level(Vector2 center, float radius);
  void path(std::span<const Vector2> points, float width);
  void pond(Vector2 center, float radius) { pond(center, radius, height(center) - 0.35f); }
  /// Nothing grows there.
  void clear(Vector2 center, float radius) { _clearings.push_back({center, radius}); }
  /// How much light falls on all of it; 1 is broad daylight.
  void light(Color light) { _light = light; }
  /// With its water at a height of its own: a sea.
  void pond(Vector2 center, float radius, float level);
  /// By the sea, which begins a few units within the walkable part.
  void surround(float level);

  float height(Vector2 at) const;
  float steepness(Vector2 at) const;
  /// How much of a path or of water lies there, 0 to 1.
  float pathAt(Vector2 at) const { return _path.at(at); }
  bool isFree(Vector2 at, float radius) const;

  /// Stands on the ground, throws a soft shadow and is in the way.
  using Thing = std::function<void(Builder&)>;
  void put(Vector2 at, float turn, float radius, const Thing& thing, float scale = 1);

  /// Of stone, along one of the axes, from one end's middle to the other's.
  void wall(Vector2 from, Vector2 to, int seed);
  /// Planks that one walks on, from the lowest to the highest corner.
  void deck(Vector2 low, Vector2 high, float height);
  /// A boat on the water.
  void moor(Vector2 at, float level, float turn, int seed);
  /// A floor of its own, from its corner along x: one can walk above it and below.
  void bridge(Vector2 corner, int length, int width);

  /// `origin` will lie at 0, 0, 0.
  FieldFiles files(Vector3 origin = {}) const;
  /// A bitmap like that of the heights, with 255 where there is water, and 0 elsewhere.
  Bytes waters() const;

 private:
  static constexpr int kMargin = 28, kPixels = 6;  // units around it; pixels a unit
  /// Numbers all over the land.
  struct Layer {
    int side;
    float perUnit;
    std::vector<float> values;

    Layer(int units, float perUnit)
        : side(int(float(units) * perUnit) + 1),
          perUnit(perUnit),
          values(size_t(side) * size_t(side)) {}
    float& operator()(int x, int y) { return values[size_t(y) * size_t(side) + size_t(x)]; }
    float operator()(int x, int y) const { return values[size_t(y) * size_t(side) + size_t(x)]; }
    Vector2 place(int x, int y) const {
      return Vector2{float(x), float(y)} / perUnit - Vector2{kMargin, kMargin};
    }
    float at(Vector2 place) const;
    /// Calls change(value, place) around a place.
    void around(Vector2 center, float radius, auto change);
  };
  struct Pond {
    Vector2 center;
    float radius, level;
  };
  struct Clearing {
    Vector2 center;
    float radius;
  };

  /// What keeps people from a unit of land. The camera stops at walls alone.
  enum Obstacle : uint8 { NONE, PASSED_BY_CAMERA, WALL };
  void block(Vector2 center, float radius, Obstacle obstacle);
  /// All units whose middles lie between the corners, and the one that holds the middle of these.
  void blockBetween(Vector2 low, Vector2 high, Obstacle obstacle);
  /// 0 to 1, for the map.
  float waterAt(Vector2 at) const;
  Picture paintGround() const;
  SceneModel::Mesh ground() const;
  Bytes heightBitmap() const;

  int _size, _seed;
  Layer _heights, _path, _shade;
  std::vector<Obstacle> _blocked;  // each unit of the walkable part
  std::map<std::pair<int, int>, float> _decks;
  Bytes _bridge;
  std::vector<Pond> _ponds;
  std::vector<Clearing> _clearings;
  Color _light{1, 1, 1, 1};
  Builder _objects;
};

/// A place's heights by its cells' numbers: 255 is the lowest ground, 0 a wall, and 1 one that the
/// camera passes.
Bytes groundOf(int size, const std::function<int(int x, int z)>& cell);

}  // namespace morva::sample
